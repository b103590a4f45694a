#include "server/base/Call.h"

// Sells the pets' skins, each with all its colours. What a player has paid for once he gets again for free,
// as after a lost save.
namespace {

constexpr int tooPoor = 0, bought = 1, notOnSale = 2, ownedBefore = 4;

// Missing when the table has no row for that skin of that pet.
Json rowOf(Call& call, E_TABLE table, int pet, int skin) {
  for (const Json row : call.tables.rows(table)) {
    if (row["pet"].toInt() == pet && row["idx"].toInt() == skin) return row;
  }
  return {};
}

void paySkin(Call& call, int pet, int skin) {
  const int skinOfPet = static_cast<int>(E_ITEMS::PET_SKIN_1) + pet - 1;
  call.wallet().pay({skinOfPet, skin}, 1);
  for (const Json color :
       Json::parse(rowOf(call, E_TABLE::CUSTOMIZE_PET_SKIN, pet, skin)["custom_info"].toText())) {
    if (color["idx"].toInt() != skin) call.wallet().pay({skinOfPet, color["idx"].toInt()}, 1);
  }
}

Answer buy(Call& call) {
  const int pet = call.fields["_pet"].toInt();
  const int skin = call.fields["_costume"].toInt();
  Document& owned = call.document("pet skins")[pet][skin];
  const bool isNew = !owned;
  if (isNew) {
    const Json row = rowOf(call, E_TABLE::PET_COSTUME, pet, skin);
    const Wallet::Item currency(row["item_idx"].toInt(), row["item_type_params"].toInt());
    const int64_t price = row["item_count"].toInt64();
    const bool isOffered =
        row["event_start_date"].toInt64() < call.now && call.now < row["event_end_date"].toInt64();
    // Nobody pays another price than the one that he was shown.
    const bool isAsShown =
        call.fields["_item_type"].toInt() == currency.idx && call.fields["_item_count"].toInt64() == price;
    if (!isOffered || !isAsShown) return Answer::refusal(notOnSale);
    if (!call.wallet().charge(currency, price)) return Answer::refusal(tooPoor);
    owned = true;
  }
  paySkin(call, pet, skin);
  return call.wallet().reply({{"_result", isNew ? bought : ownedBefore}, {"_pet", pet}, {"_costume", skin}});
}

const Paths paths = {{"POST /v1/pet/buyCostume", buy}};

}  // namespace
