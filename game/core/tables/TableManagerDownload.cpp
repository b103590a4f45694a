/*
 * Downloads tables one after another and puts each in the place of the live one. A request stores
 * the callbacks, and its response starts a chain in which downloadStart and the downloader's
 * succeeded callback take turns until the waiting list is empty. The first failure ends the chain
 * with false. Tables replaced before it stay, but the stored version does not change.
 */
#include <utility>

#include "engine/files/Files.h"
#include "game/core/TovAes256.h"
#include "game/core/TovUtils.h"
#include "game/core/net/ServerReply.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"

namespace {

ObjTable* readTable(const Json& entry) {
  ObjTable* table = ObjTable::create();
  table->setName(entry["tablename"].toText());
  table->setUrl(entry["url"].toText());
  table->setSize(entry["size"].toInt64());
  return table;
}

}  // namespace

void TableManager::requestInfo(Done done, Progress progress) {
  _done = std::move(done);
  _progress = std::move(progress);
  TovHttpNew request(HttpRequest::Type::GET, TovUtils::format("/table/v1/list/%d", getVersion()));
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseInfo(reply); }));
}

void TableManager::responseInfo(const ServerReply& reply) {
  if (!reply) return finish(false);
  Vector<ObjTable*> tables;
  for (const Json entry : reply["_tables"]) tables.push(readTable(entry));
  // Nothing to download is a success and leaves the stored version alone.
  if (tables.empty()) return finish(true);
  startChain(reply["_version"].toInt(), std::move(tables));
}

void TableManager::requestLanguage(const std::string& language, Done done, Progress progress) {
  _done = std::move(done);
  _progress = std::move(progress);
  TovHttpNew request(HttpRequest::Type::GET, "/table/v0/language/" + language);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseLanguage(reply); }));
}

void TableManager::responseLanguage(const ServerReply& reply) {
  if (!reply) return finish(false);
  // The reply itself is the one entry. Passing the current version makes the end of the chain
  // store the same number again.
  startChain(getVersion(), {readTable(reply.json())});
}

void TableManager::startChain(int version, Vector<ObjTable*> tables) {
  _versionToSave = version;
  _waiting = std::move(tables);
  _total = static_cast<int>(_waiting.size());
  _finished = 0;
  // A new one each time, which ends what an earlier chain was still downloading.
  _downloader = Downloader::create();
  _downloader->progressed = [this](const Downloader::Task&, int64_t, int64_t received, int64_t expected) {
    const Progress progress = _progress;  // it may ask for other tables, with callbacks of their own
    // An expected size of 0 or less shows as 0 percent; 300 of 1200 bytes show as 25.
    if (progress)
      progress(_total, _finished, expected > 0 ? static_cast<int>(received * 100.0 / expected) : 0);
  };
  _downloader->succeeded = [this](const Downloader::Task& task) {
    if (!replaceTable(task.path)) return finish(false);
    ++_finished;
    downloadStart();
  };
  _downloader->failed = [this](const Downloader::Task&, const Downloader::Failure&) { finish(false); };
  downloadStart();
}

void TableManager::downloadStart() {
  if (_waiting.empty()) {
    // Saved only after the last table, so that a broken chain makes the next requestInfo ask with
    // the old version again.
    setVersion(_versionToSave);
    return finish(true);
  }
  // _current takes the table before it leaves the list, as replaceTable needs its name and size
  // later.
  _current = _waiting.front();
  _waiting.erase(0);
  if (_current->getName().empty() || _current->getUrl().empty()) return finish(false);
  // Goes to a file of its own, so the live table stays readable until replaceTable renames the
  // download over it.
  _downloader->start({_current->getUrl(), livePath(_current->getName()) + ".download", _current->getName()});
}

bool TableManager::replaceTable(const std::string& download) {
  const std::string content = Files::read(download);
  // Both tests must pass: with 5000 bytes listed, 4999 are refused, and so are 5000 that do not
  // decrypt to a JSON list.
  const bool isSound = static_cast<int64_t>(content.size()) == _current->getSize() &&
                       Json::parse(TovAes256::Decrypt(content)).isList();
  if (!isSound) Files::removeFile(download);
  return isSound && Files::rename(download, livePath(_current->getName())) &&
         Files::write(backupPath(_current->getName()), content);
}

void TableManager::finish(bool succeeded) {
  // Cleared before the call, because the callback may start another request, whose own progress
  // would otherwise be lost here.
  _progress = nullptr;
  _done.call(succeeded);
}
