#pragma once

#include <deque>
#include <optional>
#include <string>

#include "engine/net/Downloader.h"
#include "engine/scroll/TableView.h"
#include "game/core/net/StoredCallback.h"
#include "game/shop/offers/InfoProductBanner.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;

// The package of the week, one grade at a time: a list of steps to take, and a bonus for taking them all.
// Each step is a picture from the server.
class PopupPurchaseBanner : public DelegatePopup, public TableViewDataSource {
 public:
  // Whether one of the two events runs that bring a package.
  static bool isOnOffer();

  static PopupPurchaseBanner* create() { return make<PopupPurchaseBanner>(); }
  bool init() override;
  using DelegatePopup::init;
  void show() override;
  void onEnter() override;

  int numberOfCellsInTableView(TableView* table) override;
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;

 private:
  struct Tally {
    int products = 0;
    int bought = 0;
    bool hasBonus = false;
  };
  Tally tally() const;

  void initUi();
  void uiProductState(Node* picture, const InfoProductBanner& step);
  void uiBonusState(Node* picture, const InfoProductBanner& step);
  void drawTime();
  void drawContetns();
  void drawButton();

  void load();
  void callbackInfo(bool succeeded);
  // Fetches the next missing picture, or ends the wait for them.
  void downloadStart();
  void downloadEnd(const Vector<InfoProductBanner*>& steps);

  void onClickBuy(InfoProductBanner* step);
  void onClickBonus(InfoProductBanner* step);
  void callbackTaken(InfoProductBanner& step, bool succeeded);
  void onClickMove();

  // The steps that are listed: they come here once their pictures have.
  Vector<InfoProductBanner*> _steps;
  // The number of the package that was loaded last.
  std::optional<int> _bannerIdx;

  RefPtr<Downloader> _downloader;
  std::deque<std::string> _missingPictures;
  bool _hasDownloadFailed = false;
  StoredCallback<> _downloadsDone;

  TableView* _list = nullptr;
  CText* _time = nullptr;
  CText* _gradeCaption = nullptr;
};
