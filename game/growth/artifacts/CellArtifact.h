#pragma once

#include <optional>

#include "game/growth/artifacts/CellArtifactBase.h"
#include "game/player/Kinds.h"

class ServerReply;
namespace ModelInfo {
class InfoArtifact;
}

namespace ModelCell {

class CellArtifactTop;

// The row of one artifact. It sells its levels for keys, gems, points or costume coins, and in the reinforce
// sub-tab its reinforce levels for cubes.
class CellArtifact : public CellArtifactBase {
 public:
  CellArtifact();
  ~CellArtifact() override;

  // Null for an artifact that the table lacks.
  static CellArtifact* create(E_PLACE place, E_ARTIFACT artifact);
  bool init(E_PLACE place, E_ARTIFACT artifact);

  E_ARTIFACT getArtifact() const { return _artifact; }
  // The tab is one of CellArtifactTop::Tab.
  void setTab(int tab);
  // The header shows the cubes that the row spends.
  void setCellArtifactTop(CellArtifactTop* header);
  // Called after a click, a hold or a calculator has bought levels.
  void setUpgradeListener(std::function<void()> listener) { _upgradeListener = std::move(listener); }
  // Called after each change of the reinforcement.
  void setReinforceListener(std::function<void()> listener) { _reinforceListener = std::move(listener); }

  // Reads the artifact's level and the balances anew, and draws what has changed.
  void drawUpgrade();

  void update(float seconds) override;

 private:
  // All that the looks of the row depend on.
  struct Shown {
    int tab = 0;
    int level = 0;
    int reinforce = 0;
    bool isReinforceOpen = false;
    int bonusLevels = 0;
    double effect = 0;
    // The floors to climb until the artifact can be bought.
    int floorsToGo = 0;
    double price = 0;
    bool isAffordable = false;
    bool hasPoints = false;

    bool operator==(const Shown&) const = default;
  };

  // --- Building and time (CellArtifact.cpp)
  void initUpgradeButton();
  bool isComplete() const;
  // Gems and points are too precious to go with a single tap.
  bool isAskedFirst() const;
  void advance(float seconds) override;
  void stopRefresh() override;
  void tellOfHold();
  void showArtifactComic() const;
  void rebuildList(int tab);

  // --- Drawing (CellArtifactDraw.cpp)
  Shown look() const;
  bool canPay(double price) const;
  bool lacksKeyStones() const;
  std::string effectText(const Shown& shown) const;
  void drawReinforceLevel(int reinforce);
  void drawUpgradeDefault(const Shown& shown);
  void drawLock(int floorsToGo);
  std::string nextGainText(const Shown& shown) const;
  void drawUpgradeExpand(const Shown& shown);

  // --- Buying (CellArtifactBuy.cpp)
  void onUpgrade();
  double nextPrice() const;
  void onAskPopup();
  void onUpgradePoint() override;
  void reportPurchase();
  // Tells the income of the new level.
  void announceLevel() const;
  void onAskDevilPopup();
  void requestArtifactDiscount(int generation);
  void responseArtifactDiscount(const ServerReply& reply);
  void onUpgradeExpand();
  void onUpgradeExpandOk();
  void reportReinforcement();
  void onCalculator();
  void callbackCalculator();

  E_ARTIFACT _artifact = 0;
  RefPtr<ModelInfo::InfoArtifact> _info;
  int _tab = 0;
  RefPtr<CellArtifactTop> _header;
  std::function<void()> _upgradeListener;
  // A held button has bought levels of which the listener learns when it is let go.
  bool _hasToTell = false;
  std::function<void()> _reinforceListener;
  std::optional<Shown> _shown;

  // Few rows ever show these, so each is made when it is first needed.
  CText* _lockLabel = nullptr;
  CText* _reinforceLabel = nullptr;
  TovNode::TovMenuItemSprite* _reinforceButton = nullptr;
};

}  // namespace ModelCell
