#pragma once

#include "engine/base/Ref.h"
#include "game/core/Json.h"
#include "game/expedition/cat/E_EXPEDITION_CAT_SKILL.h"

// One level of one of the cat's skills: what it costs to reach, and what it is worth.
class InfoExpedCatSkill : public Ref {
 public:
  static InfoExpedCatSkill* create(const Json& row) { return make<InfoExpedCatSkill>(row); }
  bool init(const Json& row) {
    _type = static_cast<E_EXPEDITION_CAT_SKILL>(row["type"].toInt());
    _level = row["level"].toCount();
    _itemIdx = row["cost_idx"].toInt();
    _itemTypeParams = row["cost_type_params"].toInt();
    _costCount = row["cost_count"].toCount();
    _value = row["value"].toCount();
    return true;
  }

  E_EXPEDITION_CAT_SKILL getType() const { return _type; }
  int getLevel() const { return _level; }
  // The item that it is paid with.
  int getItemIdx() const { return _itemIdx; }
  int getItemTypeParams() const { return _itemTypeParams; }
  int getCostCount() const { return _costCount; }
  int getValue() const { return _value; }

 private:
  E_EXPEDITION_CAT_SKILL _type{};
  int _level = 0;
  int _itemIdx = 0;
  int _itemTypeParams = 0;
  int _costCount = 0;
  int _value = 0;
};
