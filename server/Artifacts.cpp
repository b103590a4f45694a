#include "server/base/Call.h"

// Sells the discount artifacts and the grades of the infinite artifacts for costume coins. What a player has
// paid for once he gets again for free, as after a lost save.
namespace {

constexpr const char* feature = "artifacts";
constexpr int refused = 0, bought = 1;

JsonText receipt(Call& call, int result, int price) {
  const int64_t coins = call.wallet().balance(E_ITEMS::COSTUME_COIN);
  return JsonText::object({{"_result", result}, {"_price", price}, {"_total_count", coins}});
}

// Missing for a generation without one.
Json discountArtifact(Call& call, int generation) {
  constexpr int discountType = 6;
  for (const Json row : call.tables.rows(E_TABLE::ARTIFACT)) {
    if (row["type"].toInt() == discountType && row["generation"].toInt() == generation) return row;
  }
  return {};
}

Answer buyDiscount(Call& call) {
  constexpr int ownedBefore = 3;
  const int generation = call.fields["_gen"].toInt();
  const Json row = discountArtifact(call, generation);
  if (!row) return Answer::refusal(refused);
  Document& owned = call.document(feature)["discounts"][generation];
  const bool isNew = !owned;
  const int price = isNew ? row["price_coin"].toInt() : 0;
  if (!call.wallet().charge(E_ITEMS::COSTUME_COIN, price)) return Answer::refusal(refused);
  owned = true;
  call.wallet().handOver({E_ITEMS::ARTIFACT, row["idx"].toInt()}, 1);
  return receipt(call, isNew ? bought : ownedBefore, price);
}

// The game asks for the grade after its highest. Those below may have been bought as a guest in another game,
// so this server can't hold it to an order.
Answer buyGrade(Call& call) {
  constexpr int ownedBefore = 4;
  const int grade = call.fields["_grade"].toInt();
  const Json row = call.tables.row(E_TABLE::ARTIFACT_BEYOND, grade, "grade");
  Document& highest = call.document(feature)["grade"];
  if (!row) return Answer::refusal(refused);

  const bool isNew = grade > highest.toInt();
  const int price = isNew ? row["require_coin"].toInt() : 0;
  if (!call.wallet().charge(E_ITEMS::COSTUME_COIN, price)) return Answer::refusal(refused);
  if (isNew) highest = grade;
  call.wallet().handOver({E_ITEMS::INFINITE_GRADE, highest.toInt()}, 1);

  JsonText owned = JsonText::list();
  for (int each = 1; each <= highest.toInt(); ++each) owned.add(JsonText::object({{"_grade", each}}));
  return receipt(call, isNew ? bought : ownedBefore, price).add("_artifact_info_list", owned);
}

const Paths paths = {{"POST /artifact/buy", buyDiscount}, {"POST /artifact/transcendence/buy", buyGrade}};

}  // namespace
