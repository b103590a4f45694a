/*
 * Handles what reaches the lobby from outside: its first entry, the manager's news about the
 * prison and the results of runs. onEnter asks for info, and callbackDungeonInfo then sets up the
 * right battle, redraws and lines up the stories, gifts and offers that may follow. Popups over
 * the lobby go through PopupQueue for the most part, so they wait their turn. Since info arrives
 * many times in the life of a window, flags in the window, the player, the packages and the save
 * keep one-time steps from repeating.
 */
#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/PrisonAchievements.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/prison/PopupPrison.h"
#include "game/prison/battle/LayerPrisonBattle.h"
#include "game/prison/lobby/PrisonHeartBox.h"
#include "game/save/Saved.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/PopupAdsInterstitial.h"
#include "game/shop/CashManager.h"
#include "game/shop/growth/InfoProductGrowth.h"
#include "game/shop/growth/PopupPurchaseGrowth.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/story/StoryManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupQueue.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr int prisonStory = 8, hellStory = 54;
constexpr auto prisonVideo = E_ADS_INTERSTITIAL_TYPE::PRISON_PLUS;

// The server can't see what the player owns.
void reportAchievements() {
  const CostumeManager* costumes = CostumeManager::getInstance();
  const auto report = [](int kind, int count) {
    AchievementManager::getInstance()->requestUpdate(prisonAchievement::list, kind, count);
  };
  int owned = 0;
  // Walks the parts by their enum order, so it counts those from HEAD through FOOT, both included.
  for (E_COSTUME part = CostumeManager::HEAD; part <= CostumeManager::FOOT; ++part)
    owned += costumes->getExistTypeCount(part);
  report(prisonAchievement::COSTUMES, owned);
  report(prisonAchievement::COSTUME_SETS, costumes->getExistAuraCount());
  // Sent only when the pet is owned; otherwise no report goes out, rather than one of 0. The jewel
  // below is treated alike.
  if (UserInfo::getInstance()->getPetBafometzHave()) report(prisonAchievement::OWNS_PRISON_PET, 1);
  if (costumes->isExist(CostumeManager::JEWEL, CostumeManager::giftedJewel))
    report(prisonAchievement::OWNS_PRISON_JEWEL, 1);
}

// The package's button on the stage below may have shown it already.
void showOnce(const PopupPrison* lobby, InfoTimingPackage* package) {
  if (package->isOpenPopup()) return;
  package->setIsOpenPopup(true);
  // The queue may hold this for a while, so the reference keeps the package alive, and its time is
  // checked when its turn comes, not now.
  PopupQueue::getInstance()->addOver(lobby, [package = RefPtr(package)] {
    if (TimingPackageManager::isEndTiming(package)) return;
    TimingPackageManager::getInstance()->showTimingPackagePopup(package);
  });
}

void startPackage(PopupPrison* lobby, InfoTimingPackage* package) {
  // A gift of the device needs no word from the server and is active at once.
  if (package->isDeviceGift()) {
    package->setIsActivate(true);
    return showOnce(lobby, package);
  }
  TimingPackageManager::getInstance()->requestTimingPackageActivate(
      whileAlive(lobby,
                 [lobby, started = RefPtr(package)](bool succeeded, int code) {
                   // Other codes mean no popup, even if the request itself went through.
                   if (succeeded && code == 1) showOnce(lobby, started);
                 }),
      package);
}

void onTimingPackage(PopupPrison* lobby) {
  using Condition = TimingPackageManager::Condition;
  // Without a user number there is no account for which to start or claim packages.
  if (AccountManager::getInstance()->getUserIdx() == 0) return;
  TimingPackageManager* packages = TimingPackageManager::getInstance();
  for (const Condition condition : {Condition::PRISON_RUNS, Condition::PRISON_DISTANCE}) {
    for (InfoTimingPackage* package : packages->getListInfoTimingPackageStart(condition))
      startPackage(lobby, package);
  }
  // Rewards are asked for without a callback, so nothing here waits for them.
  for (InfoTimingPackage* gift : packages->getListInfoTimingPackageRewardAll())
    packages->requestReward(gift, nullptr, false);
}

// Each level of the pass is shown once by itself.
void offerGrowthPass() {
  constexpr int runsBeforeOffer = 3;
  // Counts of 0, 1 and 2 end here; the offer can come from the third run on.
  if (PrisonManager::getInstance()->getDungeonCount() < runsBeforeOffer) return;
  const CashManager* shop = CashManager::getInstance();
  const std::string track = InfoProductGrowth::prisonTrack;
  const int pass = shop->getGrowthToIdxCash(track, shop->getGrowthNowLevel(track));
  if (shop->getHistoryAds(pass) == 0 && !shop->isGrowthFinish(track)) showPopup<PopupPurchaseGrowth>(track);
}

void welcomeBaphomet(const PopupPrison* lobby) {
  constexpr int giftPoints = 1500;
  UserInfo* user = UserInfo::getInstance();
  if (PrisonManager::getInstance()->getBafometzCount() < giftPoints || user->getPetBafometzHave()) return;
  // Set before the notice is queued, so the next info finds the pet owned and leaves the gift out.
  user->setPetBafometzHave(true);
  PopupQueue::getInstance()->addOver(lobby, [] { PopupDefault::showNotice("t_ui_raid_chuseok_msg_14"); });
}

}  // namespace

void PopupPrison::subscribe() {
  PrisonManager* prison = PrisonManager::getInstance();
  // The lobby passes itself as the key, by which replaceBattle can take the subscription back.
  prison->subEventInfo({this, whileAlive(this, [this](bool succeeded, bool isAvailable, int) {
                          callbackDungeonInfo(succeeded, isAvailable);
                        })});
  prison->subEventInfoTime({this, whileAlive(this, [this] { _hearts->redraw(); })});
  prison->subEventResult(
      {this, whileAlive(this, [this](bool succeeded) { callbackDungeonResult(succeeded); })});
}

void PopupPrison::onEnter() {
  DelegatePopup::onEnter();
  // A node can enter more than once, but the requests and the story below belong to the first
  // time.
  if (std::exchange(_hasEntered, true)) return;
  EventManager::getInstance()->requestInfo(nullptr);
  PetManager::getInstance()->requestEquipBoxInfo(nullptr);
  reportAchievements();
  StoryManager::getInstance()->showStory(prisonStory);
  // While a run is on, no info is asked for, so no answer to it can disturb the battle.
  if (!isInRun()) requestInfo();
}

void PopupPrison::callbackDungeonInfo(bool succeeded, bool isAvailable) {
  // The window has told the player.
  if (!succeeded || !isAvailable) return hide();
  // Comes before the drawing, which needs the new battle, and before the story check, which reads
  // _shownType.
  if (_shownType != PrisonManager::getInstance()->getPrisonType()) replaceBattle();
  drawUI();
  welcomeBaphomet(this);
  onTimingPackage(this);
  if (_shownType == PrisonManager::FIRE) StoryManager::getInstance()->showStory(hellStory);
  // The tickets are offered after the first good info alone, and are queued ahead of the growth
  // pass.
  if (!std::exchange(_hasSeenInfo, true))
    PopupQueue::getInstance()->addOver(this, [this] { offerTickets(); });
  PopupQueue::getInstance()->addOver(this, offerGrowthPass);
  if (_battle) _battle->drawKeeper();
  AchievementManager::getInstance()->requestInfo(prisonAchievement::list, nullptr);
  // A video whose reward went missing earlier is claimed again as soon as info arrives.
  if (AdsErrorManager::getInstance()->isErrorAdsInterstitial(prisonVideo)) claimInterstitial(true);
}

// A new window forgets the wounded monster, of which the server has just told.
void PopupPrison::replaceBattle() {
  PrisonManager* prison = PrisonManager::getInstance();
  // Read before the new battle is built and put back afterwards, or the monster would start
  // unhurt.
  const std::string hp = prison->getDungeonHp();
  _shownType = prison->getPrisonType();
  _battleArea->removeAll();
  // removeAll has taken the old battle out, so the pointer must not outlive it.
  _battle = nullptr;
  uiContentsUIBattle();
  prison->setDungeonHp(hp);
  // The window has to hear the news first, or the gate's buttons would lie over each run after the first.
  prison->unSubEventInfo(this);
  prison->unSubEventResult(this);
  subscribe();
}

// Before the day's first run the player is reminded of his tickets.
void PopupPrison::offerTickets() {
  constexpr const char* lastOffer = "today_prison";
  const PrisonManager* prison = PrisonManager::getInstance();
  if (prison->getDungeonCount() != 0 || isInRun()) return;
  const std::string today = UtilsDate::getTimeString(UtilsDate::getTime(), UtilsDate::DATE);
  // The saved date limits the ticket popup to once a day. The notice about the ratio lies outside
  // this check, so it can come with each new window until the first run is done.
  if (Saved::text(lastOffer) != today) {
    Saved::set(lastOffer, today);
    onPopupTicket();
  }
  if (const auto ratio = prison->getTicketUseRatio(); ratio > 1)
    PopupQueue::getInstance()->addOver(
        this, [ratio] { PopupDefault::showNoticeText(ui::text("t_ui_prison_msg_43", ratio)); });
}

void PopupPrison::callbackDungeonResult(bool succeeded) {
  if (!succeeded) return hide();
  drawUI();
  // The count is still that from before the run.
  if (_shownType != PrisonManager::DEFAULT || PrisonManager::getInstance()->getDungeonCount() != 0) return;
  // Reached after the first run of the day in the upper prison; later runs and the hell prison
  // have returned above.
  auto* video = PopupAdsInterstitial::create(static_cast<int>(prisonVideo));
  video->setCallbackResult(whileAlive(this, [this](int) { claimInterstitial(false); }));
  video->show();
}

void PopupPrison::claimInterstitial(bool wasLost) {
  // A claim can start from the info or from the video, and this lets one through at a time. The
  // answer clears the flag, or no later claim would go out.
  if (std::exchange(_isClaiming, true)) return;
  const auto answered = [this, wasLost](bool succeeded, int code) {
    constexpr int takenBefore = 3;
    _isClaiming = false;
    _hearts->redraw();
    // A recovered reward is announced, but a failed recovery stays silent. A claim straight after
    // the video is the reverse: it speaks up on failure, with a text of its own if the reward was
    // taken before.
    if (wasLost && succeeded) PopupDefault::showNotice("t_ui_error_50");
    if (!wasLost && !succeeded)
      PopupDefault::showNotice(code == takenBefore ? "t_ui_error_49" : "t_ui_error_30");
  };
  PrisonManager::getInstance()->requestAdsInterstitial(PopupLoading::whenAnswered(this, answered));
}
