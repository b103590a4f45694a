/*
 * Keeps the counts of candy and points, and refreshes the currency display after storing a new
 * one.
 */
#include "game/events/EventBoardGameManager.h"

#include "game/core/RefreshManager.h"

void EventBoardGameManager::setTotalCandy(int count) {
  _candy = count;
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
}

void EventBoardGameManager::setTotalPoint(int count) {
  _point = count;
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
}
