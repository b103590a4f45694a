#pragma once

#include <functional>

#include "engine/scroll/TableView.h"
#include "game/adventure/screens/GuildPopup.h"

class CText;
class InfoAdventureMember;
class InfoAdventureParty;
class InfoAdventurePartyAbility;

// One party of the guild. The upper box has its crew, the lower one the abilities that are drawn for it.
class PopupAdventureParty : public GuildPopup, public TableViewDataSource {
 public:
  PopupAdventureParty();
  ~PopupAdventureParty() override;

  // Null for a party that the guild doesn't have.
  static PopupAdventureParty* create(int partyIdx) { return make<PopupAdventureParty>(partyIdx); }
  bool init(int partyIdx);

  // Runs when the player closes the popup.
  void setCallbackRefresh(std::function<void()> callback) { _onClose = std::move(callback); }

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  // "Ⅰ" to "Ⅲ"; nothing for other numbers.
  static std::string numeralOf(int number);

  // --- Frame and crew (PopupAdventureParty.cpp)
  void choose(InfoAdventureParty* party);
  void initUI();
  void redraw();
  void uiTop();
  void uiTabs();
  void uiMembers(Node* strip);
  void uiMemberInfo(Node* strip);
  // Whether the player can pay for the chosen member's next level.
  bool isUpgradeCondition() const;
  void onClickTab(int partyIdx);
  void onClickMember(int memberIdx);
  void onClickUpgrade();
  void onClickFurnitureUpgrade();
  void callbackFurnitureUpgrade();
  void onClickClose() override;

  // --- Abilities (PopupAdventurePartyAbilities.cpp)
  void uiMiddle();
  void uiPresets();
  void uiAbility(Node* row, const InfoAdventurePartyAbility& ability);
  void uiSeal(Node* row, int slot);
  void uiBottom();
  void uiFilter();
  void onClickPreset(int presetIdx);
  void onClickSeal(int slot);
  void onClickFilter();
  void onClickDraw();
  // Whether a draw would replace an ability of the stop grade or better.
  bool wouldLoseGoodAbility() const;
  void askBeforeDraw();
  void drawAbilities();
  void callbackDraw(bool succeeded);

  RefPtr<InfoAdventureParty> _party;
  RefPtr<InfoAdventureMember> _member;
  std::function<void()> _onClose;

  // Draws change the device's save alone, so the cloud gets them when the popup closes.
  int _drawCount = 0;

  CText* _abilityTitle = nullptr;
  Node* _crewLayer = nullptr;
  Node* _headerLayer = nullptr;
  Node* _drawLayer = nullptr;
  TableView* _table = nullptr;
};
