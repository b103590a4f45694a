/*
 * Carries out what the entries of the main menu do. The tag of the pressed button picks the entry,
 * which opens a popup, hands an address to the platform or calls the games service; several
 * entries go on only after checkLogin() or checkSignIn(). Logging in is a chain of answers:
 * login(), callbackLogin(), callbackBan() and callbackDataLoad() each start the next step only if
 * the answer allows it. The chain stops early on a failed login, ends the game on a ban, and
 * otherwise closes the menu.
 */
#include "engine/app/Engine.h"
#include "engine/store/Store.h"
#include "game/core/CappedSum.h"
#include "game/core/Settings.h"
#include "game/core/SoundManager.h"
#include "game/events/attendance/PopupAttend.h"
#include "game/expedition/book/PopupTamrinDexDefault.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/player/stats/PopupStat.h"
#include "game/save/DataManager.h"
#include "game/save/PopupCloudLoad.h"
#include "game/save/PopupCloudSaveLoad.h"
#include "game/save/Saved.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/account/PopupAccountTransfer.h"
#include "game/shell/account/PopupWithdrawal.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/shell/platform/TovNative.h"
#include "game/shell/platform/TovShareSNS.h"
#include "game/shell/settings/PopupContactUs.h"
#include "game/shell/settings/PopupLanguage.h"
#include "game/shell/settings/PopupSettings.h"
#include "game/shell/settings/PopupSupporters.h"
#include "game/social/friends/PopupFriend.h"
#include "game/social/mail/MailPopup.h"
#include "game/story/PopupStoryListDefault.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/hud/PopupScreenLock.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

bool isKorean() {
  return TextManager::getInstance()->getLang() == "ko";
}

// Whether the player is signed in at the games service; one who isn't is told so.
bool checkSignIn() {
  if (TovGooglePlay::IsSignedIn()) return true;
  PopupDefault::showNotice("t_ui_error_1");
  return false;
}

// Only levels from the normal place count, even if the player stands elsewhere. Numbering starts
// at 1 and lastArtifact itself is included.
int artifactScore(E_ARTIFACT_TYPE type) {
  int levels = 0;
  for (E_ARTIFACT artifact = 1; artifact <= lastArtifact; ++artifact) {
    if (GameData::getInstance()->GetArtifactType(artifact) == type)
      levels = cappedSum(levels, UserInfo::getInstance()->getArtifactLevel(E_PLACE::NORMAL, artifact));
  }
  return levels;
}

// Each board is named by a settings key, which Settings::text() turns into the value the games
// service gets.
void uploadScores() {
  const auto upload = [](const char* board, int score) {
    TovGooglePlay::UpdateLeaderBoardScore(Settings::text(board), score);
  };
  const UserInfo* user = UserInfo::getInstance();
  // Artifacts of other types are on neither board.
  constexpr E_ARTIFACT_TYPE kindA = 1, kindB = 4;
  upload("leaderboard_artifact_a", artifactScore(kindA));
  upload("leaderboard_artifact_b", artifactScore(kindB));
  // The count is sent less one: a stored 1 goes up as 0, a stored 4 as 3.
  upload("leaderboard_revival", user->getRevival(E_PLACE::NORMAL) - 1);
  // Without a saved text under this key nothing is sent to the board, rather than a score for a
  // player without a record.
  if (!Saved::text("d_total_stage").empty()) upload("leaderboard_total_floor", user->getTotalFloor());
}

}  // namespace

// Gives the key, not the address. The result is null for POLICY and SHARE too, since
// onClickOption() reads their settings itself. A new link needs a case here and one there.
const char* MenuPopup::settingOf(E_MENU menu) {
  switch (menu) {
    case FACEBOOK:
      return isKorean() ? "community_page_ko" : "community_page";
    case FORUM:
      return "community_forum";
    case DISCORD:
      return "community_discord";
    case TWITTER:
      return "community_twitter";
    case WIKI:
      return "community_wiki";
    case FAQ:
      return "community_faq";
    case LOBI:
      return "community_lobi";
    case RECOMMEND:
      return "store_page";
    default:
      return nullptr;
  }
}

void MenuPopup::onClickOption(Ref* sender) {
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  // A null sender or one that is no node ends here; the tag read below is all that ties a button
  // to its entry.
  const auto* button = dynamic_cast<Node*>(sender);
  if (!button) return;
  const auto menu = static_cast<E_MENU>(button->tag());
  switch (menu) {
    case SAVE:
      // LOAD opens the same popup with false.
      return showPopup<PopupCloudSaveLoad>(true);
    case FACEBOOK:
      return TovShareSNS::OpenFacebookPage(Settings::text(settingOf(menu)));
    case FORUM:
    case DISCORD:
    case TWITTER:
    case WIKI:
    case FAQ:
    case LOBI:
    case RECOMMEND:
      return TovNative::OpenUrl(Settings::text(settingOf(menu)));
    case CONTACT:
      return showPopup<PopupContactUs>();
    case MAIL:
      if (checkLogin()) showMailPopup();
      return;
    case ATTENDANCE:
      if (!checkLogin()) return;
      // Reached only after the login check, so the dot stays for a player who was turned away.
      if (_attendanceReddot) _attendanceReddot->setVisible(false);
      return showAttendPopup();
    case STATS:
      return showStatPopup();
    case RANKING:
      if (!checkSignIn()) return;
      // Scores go up just before the boards open, and only from the normal place. From elsewhere
      // the boards open without an upload.
      if (UserInfo::getInstance()->getCurrentPlace() == E_PLACE::NORMAL) uploadScores();
      return TovGooglePlay::ShowLeaderBoardAll();
    case ACHIEVEMENTS:
      if (checkSignIn()) TovGooglePlay::ShowAchievements();
      return;
    case STORY:
      return showPopup<PopupStoryListDefault>();
    case POLICY:
      return TovNative::OpenUrl(Settings::text("policy_address") +
                                (isKorean() ? "/policy/user" : "/policy/user/en"));
    case SETTING:
      return showPopup<PopupSettings>();
    case COLLECTION:
      TovAnalyticsManager::LogEvent("m_pedia_enter", false);
      return showPopup<PopupTamrinDexDefault>(PopupTamrinDexDefault::WEAPONS);
    case POWER_SAVE:
      // The menu closes first, so it does not stay open under the lock. Nothing of the menu is
      // used after this.
      hide();
      return PopupScreenLock::show();
    case LOAD:
      if (checkLogin()) showPopup<PopupCloudSaveLoad>(false);
      return;
    case LANGUAGE:
      return showPopup<PopupLanguage>();
    case LOGIN:
      return login();
    case SUPPORTERS:
      return showSupportersPopup();
    case TRANSFER:
      if (checkLogin()) showPopup<PopupAccountTransfer>();
      return;
    case FRIEND:
      if (checkLogin()) showPopup<PopupFriend>();
      return;
    case SHARE:
      return TovNative::shareString(Settings::text("share_text"));
    case WITHDRAWAL:
      // Nothing is withdrawn here: the popup for it opens only from the callback of this question.
      PopupDefault::offer(ui::text("t_ui_withdrawal_title"), ui::text("t_ui_withdrawal_info_1"),
                          "t_ui_cancel", "t_ui_withdrawal_bt_1", [] { showPopup<PopupWithdrawal>(); });
      return;
    // Tags without an action, such as EMPTY_CELL and SUB_LIST_CELL, only make the sound.
    default:
      return;
  }
}

void MenuPopup::showMailPopup() {
  showPopup<MailPopup>();
}

void MenuPopup::showStatPopup() {
  const E_PLACE place = UserInfo::getInstance()->getCurrentPlace();
  // In any other place the press does nothing.
  if (place == E_PLACE::NORMAL || place == E_PLACE::DEVIL) showPopup<PopupStat>(place);
}

void MenuPopup::showAttendPopup() {
  showPopup<PopupAttend>();
}

void MenuPopup::showSupportersPopup() {
  showPopup<PopupSupporters>();
}

// --- Login --------------------------------------------------------------------------------------

void MenuPopup::login() {
  AccountManager::getInstance()->loginAgain(PopupLoading::whenAnswered(this, &MenuPopup::callbackLogin));
}

// A failed login leaves the menu open, so the entry can be pressed again.
void MenuPopup::callbackLogin(bool succeeded) {
  if (succeeded)
    AccountManager::getInstance()->requestBan(PopupLoading::whenAnswered(this, &MenuPopup::callbackBan));
}

// The end and the kind of the ban are not used here; any ban ends the game.
void MenuPopup::callbackBan(bool isBanned, const std::string&, E_BAN_TYPE) {
  if (isBanned) return Engine::end();
  // A device that has saved or loaded once goes on with its own progress.
  if (!Store::text(DataManager::versionKey).empty()) return hide();
  // Reached only when no version text is stored on the device. The menu stays open until the
  // answer is in.
  DataManager::getInstance()->requestLoad(PopupLoading::whenAnswered(this, &MenuPopup::callbackDataLoad));
}

// The menu closes whatever the answer was; the offer to load appears only when there is a save.
void MenuPopup::callbackDataLoad(bool succeeded, bool hasSave) {
  hide();
  if (succeeded && hasSave) showPopup<PopupCloudLoad>();
}
