/*
 * Opens nine different questions and presses the left end of the lowest row in each, where the
 * answer without consequences has to be. The press must close the popup without calling the
 * counted callback or sending a request. Questions are listed as functions that open them, so each
 * is created just before its turn.
 */
#include "engine/nodes/NineSlice.h"
#include "game/costumes/PopupCostumeRent.h"
#include "game/save/PopupCloudLoad.h"
#include "game/save/PopupCloudSaveLoad.h"
#include "game/shell/account/PopupWithdrawal.h"
#include "game/stage/revive/PopupReviveDetail.h"
#include "game/stage/revive/PopupReviveDetailDevil.h"
#include "game/ui/popups/PopupDefault.h"
#include "tests/support/GameTest.h"

namespace {

class QuestionsTest : public GameTest {
 protected:
  // The left end of its lowest row.
  static Vec2 leftAnswer(const DelegatePopup* question) {
    // The box is the child drawn as a nine-slice. The point is measured from the box's corner, so
    // it fits boxes of different heights.
    for (const Node* child : question->children()) {
      if (dynamic_cast<const NineSlice*>(child)) return child->toWorld({80, 70});
    }
    return {};
  }
};

TEST_F(QuestionsTest, WhoClicksLeftByHabitLosesNothing) {
  readyToPlay();
  int answers = 0;
  // Accepts whatever arguments a callback passes, so one counter serves questions with different
  // signatures.
  const auto count = [&](auto&&...) { ++answers; };
  // Sets the callback through a pointer to the member function, since the popups share no common
  // setter, and does so before showing.
  const auto answering = [&](auto* question, auto setCallback) {
    (question->*setCallback)(count);
    question->show();
    return question;
  };
  // For questions that are given no callback here; they are judged by closing and by their
  // requests.
  const auto showing = [](DelegatePopup* question) {
    question->show();
    return question;
  };
  // The first two show themselves, while the others are created and then shown by the helpers
  // above.
  const std::pair<const char*, std::function<DelegatePopup*()>> questions[] = {
      {"ask", [&] { return PopupDefault::ask("", "", count); }},
      {"offer", [&] { return PopupDefault::offer("", "t_ui_close", "t_ui_buy", count); }},
      {"save", [&] { return showing(PopupCloudSaveLoad::create(true)); }},
      {"load", [&] { return showing(PopupCloudSaveLoad::create(false)); }},
      {"choice", [&] { return showing(PopupCloudLoad::create()); }},
      {"withdrawal", [&] { return showing(PopupWithdrawal::create()); }},
      {"rent", [&] { return answering(PopupCostumeRent::create(1, 4), &PopupCostumeRent::setCallbackYes); }},
      {"revival",
       [&] { return answering(PopupReviveDetail::create(2), &PopupReviveDetail::setCallbackResult); }},
      {"devil revival", [&] {
         return answering(PopupReviveDetailDevil::create(2), &PopupReviveDetailDevil::setCallbackResult);
       }}};
  for (const auto& [name, open] : questions) {
    // Keeps the popup alive after it has closed, so that its missing parent can be checked.
    const RefPtr<DelegatePopup> question = open();
    run(0.5f);
    picture(name);
    // Taken after opening, so a request that the popup sends by itself on appearing isn't blamed
    // on the answer.
    const size_t requests = http.requests.size();
    press(leftAnswer(question));
    run(0.5f);
    EXPECT_FALSE(question->parent()) << name;
    EXPECT_EQ(http.requests.size(), requests) << name;
    // The counter is never reset, so it has to stay at zero through the whole list.
    EXPECT_EQ(answers, 0) << name;
  }
}

}  // namespace
