/*
 * Keeps the value of a field in two forms: as JSON, which object gathers for a POST body, and as
 * plain text, which queryText writes into a GET address. Only the setters for a single text or int
 * fill the second form.
 */
#include "game/core/net/TovHttpModelNew.h"

#include "game/core/TovAes256.h"

void TovHttpModelNew::setData(const std::string& name, const std::string& value) {
  set(name, value, value);
}

void TovHttpModelNew::setData(const std::string& name, int value) {
  set(name, value, std::to_string(value));
}

// Passes no query value, so queryText would give only the name and "=".
void TovHttpModelNew::setData(const std::string& name, const std::vector<TovHttpModelNew>& members,
                              bool isUnnamed) {
  set(isUnnamed ? "" : name, object(members));
}

void TovHttpModelNew::setDataObjArray(const std::string& name, const std::vector<TovHttpModelNew>& objects) {
  JsonText list = JsonText::list();
  // Takes the values alone; the names of the objects do not get into the list.
  for (const TovHttpModelNew& object : objects) list.add(object._value);
  set(name, list);
}

std::string TovHttpModelNew::queryText() const {
  return _name + "=" + TovAes256::URLEncode(_queryValue);
}

JsonText TovHttpModelNew::object(const std::vector<TovHttpModelNew>& members) {
  JsonText object = JsonText::object();
  for (const TovHttpModelNew& member : members) object.add(member._name, member._value);
  return object;
}

void TovHttpModelNew::set(const std::string& name, JsonText value, const std::string& queryValue) {
  _name = name;
  _value = std::move(value);
  _queryValue = queryValue;
}
