/*
 * A press in the popup asks GiftManager, which stores the callback, sends the request and changes
 * its list when the reply succeeds. Only then does it call back, and the popup rebuilds its cells
 * from the manager's list, as it keeps no copy. PopupLoading wraps each callback, so the spinner
 * lasts as long as the wait. The tests stand in for the server by answering the requests
 * themselves.
 */
#include "engine/nodes/Sprite.h"
#include "game/core/TovSingleton.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/StoredCallback.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/CListView.h"
#include "game/ui/popups/DelegatePopup.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/support/GameTest.h"

// A small feature in one file, made as all are, to copy from: gifts that the server has for the player. In
// the game each class has a header and a .cpp of its own. The tests at the end see that the parts work
// together.

namespace {

// --- The manager holds the state and talks to the server -------------------------------------------------

class GiftManager : public TovSingleton<GiftManager> {
 public:
  using Done = std::function<void(bool succeeded, int result)>;

  const Vector<InfoItems*>& getGifts() const { return _gifts; }

  void requestInfo(Done done) {
    // The callback is stored before sending, so the reply finds it. There is one place per kind of
    // request: a second call replaces the callback of the first.
    _infoDone = std::move(done);
    TovHttpNew request(HttpRequest::Type::GET, "/v1/gift/list");
    request.send(whileAlive(this, [this](const ServerReply& reply) { responseInfo(reply); }));
  }

  // The gift is given by its place in the list, not by its item number.
  void requestTake(int gift, Done done) {
    _takeDone = std::move(done);
    TovHttpNew request = TovHttpNew::ofPlayer("/v1/gift/take");
    request.setData("_index", gift);
    // The place is captured because responseTake() needs it to remove the same gift and does not
    // read it from the reply.
    request.send(whileAlive(this, [this, gift](const ServerReply& reply) { responseTake(gift, reply); }));
  }

 private:
  void responseInfo(const ServerReply& reply) {
    // The gifts come as JSON text inside the reply. After a failure the former list stays.
    if (reply.isSuccess()) _gifts = ItemsManager::getInstance()->getConvertArray(reply["_gifts"].toText());
    _infoDone.call(reply.isSuccess(), reply.result());
  }

  void responseTake(int gift, const ServerReply& reply) {
    if (reply.isSuccess()) {
      // The gift goes and the reward is booked before the callback runs, so the popup reloads a
      // list that is already up to date.
      _gifts.erase(gift);
      ItemsManager::getInstance()->applyReply(reply, true);
    }
    _takeDone.call(reply.isSuccess(), reply.result());
  }

  Vector<InfoItems*> _gifts;
  StoredCallback<bool, int> _infoDone;
  StoredCallback<bool, int> _takeDone;
};

// --- The popup has a title, a list and two buttons -------------------------------------------------------

class PopupGift : public DelegatePopup, public DelegateListView {
 public:
  static PopupGift* create() { return make<PopupGift>(); }

  bool init() override {
    // The base class must come first, because the frame used below belongs to it.
    if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
    _frame->setContentSize({600, 700});
    addTitle(ui::text("t_ui_menu_present"));
    _list = ui::put(_frame, CListView::create(this, {540, 480}), {30, 130});

    auto* menu = ui::addMenu(_frame, {_frame->width() / 2, 70});
    menu->add(ui::button("Assets/ui_common/btn_off.png", ui::text("t_ui_close"), [this](Ref*) { hide(); }));
    menu->add(ui::button("Assets/ui_common/btn_on.png", ui::text("t_ui_menu_data_load"),
                         [this](Ref*) { onClickLoad(); }));
    menu->alignInRow(20);
    return true;
  }

  int64_t listviewNumberOfCells(CListView*) override { return GiftManager::getInstance()->getGifts().size(); }
  Size listviewCellSize(CListView* list, int) override { return {list->width(), 100}; }
  // A cell keeps its index in the button's callback and name. When a gift goes, the later ones
  // move up by one, so the cells have to be built anew for their buttons to fit the list.
  void listviewCell(CListView*, Layout* cell, int index) override {
    const InfoItems* gift = GiftManager::getInstance()->getGifts()[index];
    ui::put(cell, Sprite::create(gift->getPath()), {50, 50});
    ui::put(cell, ui::label(gift->getText() + " " + gift->getCountText()), {110, 50}, {0, 0.5f});
    auto* take = ui::button("Assets/ui_common/btn_ok.png", ui::text("t_ui_confirm"),
                            [this, index](Ref*) { onClickTake(index); });
    take->setName("TAKE_" + std::to_string(index));
    ui::put(ui::addMenu(cell), take, {cell->width() - 110, 50});
  }

 private:
  void onClickLoad() {
    GiftManager::getInstance()->requestInfo(PopupLoading::whenAnswered(this, &PopupGift::callbackGifts));
  }
  void onClickTake(int gift) {
    GiftManager::getInstance()->requestTake(gift,
                                            PopupLoading::whenAnswered(this, &PopupGift::callbackGifts));
  }
  void callbackGifts(bool succeeded, int) {
    // The list is reloaded after a failure as well, and then shows the same gifts again.
    if (!succeeded) PopupDefault::showNotice("t_ui_error_30");
    _list->reloadData();
  }

  CListView* _list = nullptr;
};

// --- The tests press its buttons and answer its requests -------------------------------------------------

class WholeFeatureTest : public GameTest {
 protected:
  WholeFeatureTest() {
    useGamePackage();
    showPopup<PopupGift>();
    run(0.5f);
  }
  void answer(const std::string& body) {
    http.answer(body);
    // The game takes no two presses within a tenth of a second.
    run(0.15f);
  }
  // Ten gifts, with 1 to 10 gems.
  void load() {
    pressText("Load");
    JsonText gifts = JsonText::list();
    // The gift at index i holds i + 1 gems, so TAKE_1 stands for 2 gems.
    for (int gems = 1; gems <= 10; ++gems) gifts.add(JsonText::object({{"idx", 3}, {"count", gems}}));
    // The list is put in as text, since the manager reads it that way.
    answer(JsonText::object({{"_result", 1}, {"_gifts", gifts.text()}}).text());
  }
  static int gems() { return UserInfoMoney::getInstance()->getGem(); }
};

TEST_F(WholeFeatureTest, ATakenGiftLeavesTheList) {
  load();
  press("TAKE_1");
  EXPECT_EQ(http.last().path(), "/v1/gift/take");
  EXPECT_EQ(http.last().fields()["_index"].toInt(), 1);
  EXPECT_TRUE(PopupLoading::isShow());
  answer(R"({"_result":1,"_reward":"[{\"idx\":3,\"count\":2}]"})");
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_EQ(gems(), 2);
  EXPECT_TRUE(shows("Gems 1"));
  EXPECT_FALSE(shows("Gems 2"));

  // After the reload this name belongs to the gift with 3 gems. The refusal must leave the purse
  // at 2.
  press("TAKE_1");
  answer(R"({"_result":0})");
  EXPECT_TRUE(shows("Something went wrong.\nPlease try again."));
  EXPECT_EQ(gems(), 2);
}

TEST_F(WholeFeatureTest, OnlyATapOnAGiftInViewTakesIt) {
  load();
  const Vec2 button = find("TAKE_2")->toWorld({100, 40});
  // The drag starts on a take button but scrolls the list, so the only request remains the one
  // from load().
  drag(button, button + Vec2(0, 130));
  run(1);
  EXPECT_EQ(http.requests.size(), 1u);
  // The sixth gift goes on below the edge of the list, where the popup's own buttons are.
  const Vec2 edge = find<CListView>("CListView")->toWorld({430, 0});
  // Take buttons are centred at 540 - 110 = 430, so both presses are in their column and differ
  // only in height: 10 below the edge asks for nothing, 20 above it sends a request.
  press(edge - Vec2(0, 10));
  EXPECT_EQ(http.requests.size(), 1u);
  press(edge + Vec2(0, 20));
  EXPECT_EQ(http.requests.size(), 2u);
}

TEST_F(WholeFeatureTest, TheSpinnerGoesWithItsCallback) {
  const auto ask = [this] {
    GiftManager::getInstance()->requestInfo(PopupLoading::whenAnswered(scene(), [](bool, int) {}));
  };
  ask();
  ask();
  EXPECT_TRUE(PopupLoading::isShow());
  // One answer is enough for two waits, because storing the second callback let go of the first
  // and its wait.
  answer(R"({"_result":1})");
  EXPECT_FALSE(PopupLoading::isShow()) << "The first callback was replaced, the second called.";

  ask();
  GiftManager::destroyInstance();
  EXPECT_FALSE(PopupLoading::isShow()) << "The callback was dropped.";

  // The manager was destroyed above, so this call works with a new one.
  ask();
  // This takes away the spinner of the request, and the next line shows one that has nothing to do
  // with it.
  PopupLoading::hide(true);
  PopupLoading::show();
  answer(R"({"_result":1})");
  EXPECT_TRUE(PopupLoading::isShow()) << "A wait doesn't take away a spinner that came after its own.";
}

TEST_F(WholeFeatureTest, AnAnswerFindsThePopupClosed) {
  expectNoLeaks();
  load();
  press("TAKE_0");
  closePopup();
  // The manager outlives the popup, so the gem is still booked although no list is left to reload.
  answer(R"({"_result":1,"_reward":"[{\"idx\":3,\"count\":1}]"})");
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_EQ(gems(), 1);
}

}  // namespace
