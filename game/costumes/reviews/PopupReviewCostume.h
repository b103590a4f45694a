#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/scroll/TableView.h"
#include "game/costumes/reviews/InfoReviewCostume.h"
#include "game/player/Kinds.h"
#include "game/ui/popups/DelegatePopup.h"

class EditBox;
class ServerReply;
class TovHttpNew;
class UIComboBox;

// What the players say about one costume, page by page, and a row for the player's own review.
class PopupReviewCostume : public DelegatePopup, public TableViewDataSource, public TableViewDelegate {
 public:
  // How many reviews the server sends at a time.
  static constexpr int pageSize = 10;

  static PopupReviewCostume* create(E_COSTUME part, E_COSTUME_IDX number) {
    return make<PopupReviewCostume>(part, number);
  }
  virtual bool init(E_COSTUME part, E_COSTUME_IDX number);
  void onEnter() override;

  int numberOfCellsInTableView(TableView*) override { return static_cast<int>(_reviews.size()); }
  Size tableCellSizeForIndex(TableView* table, int index) override;
  TableViewCell* tableCellAtIndex(TableView* table, int index) override;
  // Pulling the list past its end asks for the next page.
  void scrollViewDidScroll(ScrollView* view) override;

 private:
  void uiReviewList();
  void drawReviewList();
  void uiReviewMy();
  void uiSendButton(Node* menu);
  void uiWithdrawButton(Node* menu);
  void uiWarning(Node* menu);
  void onClickReviewRegister();

  // --- The server (PopupReviewCostumeRequests.cpp). What fails changes nothing and is not mentioned.
  void requestList();
  void requestBest();
  void requestMyReviewInfo();
  void requestMyRecommendList();
  void requestRegister(const std::string& rating, const std::string& content);
  void requestUnRegister();
  // Gives the review with that number the player's like, or takes it back.
  void requestRecommend(int idx, bool likes);
  void responseList(const ServerReply& reply);
  void responseBest(const ServerReply& reply);
  void responseMyReviewInfo(const ServerReply& reply);
  void responseMyRecommendList(const ServerReply& reply);
  void responseRegister(const ServerReply& reply);
  void responseUnRegister(const ServerReply& reply);
  void responseRecommend(int idx, bool likes, const ServerReply& reply);
  // A POST that names the player and the costume.
  TovHttpNew post(const std::string& path) const;
  // Puts a review into the list, in place of one with its number.
  void hold(InfoReviewCostume review);
  // Null when the list has none with that number.
  InfoReviewCostume* held(int idx);

  E_COSTUME _part = 1;
  E_COSTUME_IDX _number = 1;
  std::string _language;
  // The best one first, then the newest.
  std::vector<InfoReviewCostume> _reviews;
  InfoReviewCostume _mine;
  // The numbers of the reviews that the player likes.
  std::set<int> _recommended;
  int _nextPage = 0;
  bool _awaitsList = false;
  bool _isPulled = false;

  TableView* _table = nullptr;
  Node* _noData = nullptr;
  Node* _myRow = nullptr;
  UIComboBox* _rating = nullptr;
  EditBox* _text = nullptr;
};
