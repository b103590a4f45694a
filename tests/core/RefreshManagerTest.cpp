/*
 * Checks that RefreshManager passes a topic and its values to the registered nodes within the call
 * itself. Purse records what reaches it, and the test compares that record after each refresh.
 */
#include "game/core/RefreshManager.h"

#include "game/core/DelegateRefresh.h"
#include "tests/support/GameTest.h"

namespace {

class Purse : public Node, public DelegateRefresh {
 public:
  static Purse* create() { return make<Purse>(); }
  void refresh(E_REFRESH topic, const ValueMap& values) override {
    lastTopic = topic;
    // Overwritten on each call, so a refresh without a count leaves this empty.
    count = values["count"].toText();
    ++calls;
  }
  E_REFRESH lastTopic = E_REFRESH::CURRENCY;
  std::string count;
  int calls = 0;
};

class RefreshManagerTest : public GameTest {
 protected:
  RefreshManager* bus() { return RefreshManager::getInstance(); }
};

TEST_F(RefreshManagerTest, ViewsHearTheirTopicsAtOnce) {
  const RefPtr<Purse> purse = Purse::create();
  scene()->add(purse);
  bus()->addUI(E_REFRESH::CURRENCY, purse);
  bus()->addUI(E_REFRESH::BUFF_BUY_DEVIL, purse);
  // Neither the scene nor null can take a refresh; registering them adds no call.
  bus()->addUI(E_REFRESH::PET, scene());
  bus()->addUI(E_REFRESH::PET, nullptr);

  bus()->refreshCurrencyUI(static_cast<E_ITEMS>(2), "1200", false);
  EXPECT_EQ(purse->count, "1200");
  bus()->refreshUI(E_REFRESH::BUFF_BUY_DEVIL);
  EXPECT_EQ(purse->lastTopic, E_REFRESH::BUFF_BUY_DEVIL);
  EXPECT_EQ(purse->count, "");
  bus()->refreshUI(E_REFRESH::PET);
  EXPECT_EQ(purse->calls, 2);

  // The RefPtr keeps the purse alive, so its calls can still be read once it has left the scene
  // and hears nothing more.
  purse->removeFromParent();
  bus()->refreshUI(E_REFRESH::CURRENCY);
  EXPECT_EQ(purse->calls, 2);
}

}  // namespace
