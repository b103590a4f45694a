/*
 * Asks the player to agree to a list of documents before going on. initVar fills the list and
 * initUi builds one row for each entry, so they have to run in that order. A row's index is the
 * tag of its check box and of its link, and the click handlers use it to find the document again.
 * Accepting runs the callback and closes the popup only if every document is agreed to.
 */
#include "game/shell/account/PopupUserAgree.h"

#include "engine/nodes/Sprite.h"
#include "game/core/Settings.h"
#include "game/shell/platform/TovNative.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

using TovNode::TovMenuItemSprite;

bool PopupUserAgree::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  initVar();
  initUi();
  return true;
}

void PopupUserAgree::initVar() {
  const std::string site = Settings::text("support_address");
  const bool isKorean = TextManager::getInstance()->getLang() == "ko";
  // Only the policy has a page of its own for Korean; the permissions have one address for all
  // languages.
  _documents = {{"t_ui_system_policy_explain", site + (isKorean ? "/policy/rule" : "/policy/rule/en")},
                {"t_ui_system_per_explain", site + "/permission/user_hero"}};
}

void PopupUserAgree::initUi() {
  // The popup is set up frameless, so its frame has to be made here, before the rows and the
  // button that are measured by it.
  _frame = NineSlice::create("Assets/ui_common/popup_mini_scale_2.png", {70, 110, 10, 10}, {567, 495});
  ui::put(this, _frame.get(), {width() / 2, height() / 2});
  addTitle(ui::text("t_ui_system_policy_title"));
  uiContents();
  uiButton();
}

void PopupUserAgree::uiContents() {
  constexpr float left = 25, rowHeight = 100;
  // With the frame's 567 this is 517. A row's text starts at 85 and is 517 - 160 = 357 wide, so it
  // ends at 442, exactly where the link begins.
  const float width = _frame->width() - 2 * left;
  auto* menu = ui::addMenu(_frame);
  for (int row = 0; row < static_cast<int>(_documents.size()); ++row) {
    const float y = _frame->height() - 150 - static_cast<float>(row) * rowHeight;

    // The box is drawn ticked without a look at isAgreed, so the two agree only if that field
    // starts as true.
    auto* option = TovMenuItemSprite::create(ui::checkBox(true), nullptr,
                                             [this](Ref* sender) { onClickOption(sender); });
    option->setName("AGREE_" + std::to_string(row));
    option->setTag(row);
    option->setScale(1.3f);
    ui::put(menu, option, {left + 50, y}, {1, 0.5f});

    const ui::Look look{.size = 30, .box = {width - 160, rowHeight - 10}, .horizontal = Align::start};
    ui::put(_frame, ui::label(ui::text(_documents[row].textKey), look), {left + 60, y}, {0, 0.5f});

    auto* link =
        ui::button("Assets/ui_common/btn_magnifying_glass.png", [this](Ref* sender) { onClickLink(sender); });
    link->setName("READ_" + std::to_string(row));
    link->setTag(row);
    ui::put(menu, link, {left + width - 100, y}, {0, 0.5f});
  }
}

void PopupUserAgree::uiButton() {
  auto* accept = ui::button("Assets/ui_common/popup_btn_no.png", [this](Ref*) { onClickOk(); });
  accept->setName("ACCEPT");
  const ui::Look look{.color = {255, 223, 28}, .box = accept->contentSize() * 0.9f};
  ui::put(accept, ui::label(ui::text("t_ui_system_policy_agree"), look),
          {accept->width() / 2, accept->height() / 2});
  ui::put(ui::addMenu(_frame), accept, {_frame->width() / 2, 70});
}

void PopupUserAgree::onClickOption(Ref* sender) {
  auto* option = static_cast<TovMenuItemSprite*>(sender);
  // A reference, so the flip changes the entry in the list that onClickOk checks later.
  bool& isAgreed = _documents[option->tag()].isAgreed;
  isAgreed = !isAgreed;
  option->setNormalImage(ui::checkBox(isAgreed));
}

void PopupUserAgree::onClickLink(Ref* sender) {
  TovNative::OpenUrl(_documents[static_cast<Node*>(sender)->tag()].address);
}

void PopupUserAgree::onClickOk() {
  // The first document without agreement ends the attempt: one notice appears, and the popup stays
  // open.
  for (const structUserAgree& document : _documents) {
    if (document.isAgreed) continue;
    PopupDefault::showNotice("t_ui_error_38");
    return;
  }
  if (_callbackResult) _callbackResult();
  hide();
}
