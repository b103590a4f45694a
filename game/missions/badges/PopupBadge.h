#pragma once

#include <string>

#include "engine/base/Vector.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;
class InfoBadge;
class InfoBadgeHave;
class MenuItem;
class ScrollView;

// The player's badges by group, and above them the five that he wears. In the edit mode a touch puts a badge
// on or takes it off; outside of it a touch tells more about the badge.
class PopupBadge : public DelegatePopup {
 public:
  PopupBadge();
  ~PopupBadge() override;

  static PopupBadge* create() { return make<PopupBadge>(); }
  bool init() override;
  // Asks the server for the badges.
  void onEnter() override;

 private:
  // --- The worn badges
  void uiBadgeSelect();
  void drawBadgeSelect();
  Node* slotOf(const InfoBadgeHave* award);
  void onClickUnSelect(MenuItem* slot);

  // --- The collection
  void uiBadgeHave();
  Node* uiBadgeDetail(const std::string& group);
  Node* buttonOf(const InfoBadge& badge);
  void onClickSelect(int badge);

  // --- The edit mode
  void uiButton();
  // Also drops the choices that weren't saved.
  void setEditing(bool isEditing);
  void onClickEditApply();

  void callbackInfo(bool succeeded);
  void callbackUpdate(bool succeeded);

  bool _isEditing = false;
  // What the slots show: the saved awards, and in the edit mode the player's choice so far.
  Vector<InfoBadgeHave*> _worn;
  // The marks on the collection's badges that show in the edit mode.
  Vector<Node*> _plusMarks;
  Node* _slotRow = nullptr;
  CText* _total = nullptr;
  ScrollView* _collection = nullptr;
  Node* _buttons = nullptr;
};
