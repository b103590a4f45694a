/*
 * A row is built once with empty texts and filled by setRankInfo, which may be called again for
 * another entry. Each call sets all texts, colours and visibilities anew, so nothing of the
 * previous entry remains. How the row looks depends on the entry, on the style and on the player's
 * own entry for the same board, which RankingManager holds.
 */
#include "game/social/ranking/CellRank.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/shell/account/AccountManager.h"
#include "game/social/ranking/RankingManager.h"
#include "game/ui/PlayerViews.h"

namespace {

constexpr Rgb passedColor{140, 148, 168};
// These are named after the number of the rank: the first points down, the second up.
constexpr const char* worseArrow = "Assets/ui_common/rank_rise.png";
constexpr const char* betterArrow = "Assets/ui_common/decline.png";

bool isOwn(const RankInfo& entry) {
  // The entry has its index as text and the account as a number, hence the conversion.
  const auto* account = AccountManager::getInstance();
  return entry.getUserIdx() == std::to_string(account->getUserIdx()) &&
         entry.getPlatform() == account->getUserPlatform();
}

}  // namespace

bool CellRank::init(float width, Style style) {
  if (!Node::init()) return false;
  _style = style;
  setContentSize({width, rowHeight});
  _highlight = ui::put(this, NineSlice::create("Assets/ui_common/base_box_1_2.png", {}, contentSize()),
                       ui::middle(this));
  constexpr float y = rowHeight / 2;
  _rank = ui::put(this, ui::label("", {.size = 22}), {rankX, y});
  _nick = ui::put(this, ui::playerText("", {.size = 22}), {nickX, y}, {0, 0.5f});
  _score = ui::put(this, ui::label("", {.size = 22, .box = {160, rowHeight}, .wraps = false}), {scoreX, y});
  _arrow = ui::put(this, Sprite::create(worseArrow), {nickX - 40, y});
  _arrow->setName("ARROW");
  return true;
}

void CellRank::setRankInfo(const RankInfo& entry) {
  _rank->setString(std::to_string(entry.getRank()));
  _nick->setString(entry.getNick());
  _score->setString(_style.score(entry.getScore()));

  // This can be null, and then no row turns grey and no arrow shows.
  const RankInfo* mine = RankingManager::getInstance()->getMyRankInfoFromLocalType(entry.getLocalRankType());
  const bool isMine = isOwn(entry);
  // A higher number is a worse rank: if the player is 12th, the 15th is grey and the 9th stays
  // white.
  const bool isPassed = _style.greysPassed && mine && mine->getRank() < entry.getRank();
  for (CText* label : {_rank, _nick, _score})
    label->setTextColor(isMine ? ownColor : isPassed ? passedColor : Rgb::white);
  _highlight->setVisible(isMine);

  // Only the player's own row can show an arrow.
  const E_RANK_FLUCTUATION moved = isMine && mine ? mine->getFluctuation() : E_RANK_FLUCTUATION::SAME;
  _arrow->setVisible(moved != E_RANK_FLUCTUATION::SAME);
  _arrow->setPicture(moved == E_RANK_FLUCTUATION::WORSE ? worseArrow : betterArrow);
}
