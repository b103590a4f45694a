#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/net/Downloader.h"
#include "game/core/Json.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/core/tables/E_TABLE.h"
#include "game/core/tables/ObjTable.h"

class ServerReply;

// The game's data tables. They ship with the game and are copied to the writable folder, anew whenever the
// game brings others. They are replaced there when the server has newer ones. A manager builds its records
// like this:
//
//   const auto rows = TableManager::getInstance()->getRows(E_TABLE::EVENT_DATE);
//   if (!rows) return;
//   _events.clear();
//   for (const Json& row : *rows) ...
class TableManager : public TovSingleton<TableManager> {
 public:
  using Done = std::function<void(bool succeeded)>;
  // Tables to download, tables finished, and how much of the current one has arrived.
  using Progress = std::function<void(int total, int done, int percent)>;

  // The version of the tables that ship with the game.
  static constexpr int shippedVersion = 863;

  bool init() override;

  // The rows that this version of the game may read; none when the table is missing or broken, which
  // leaves the records as they are. The texts and parameters are read whatever version they name.
  std::optional<std::vector<Json>> getRows(E_TABLE table, bool ofAllVersions = false);
  // The table as JSON text, read anew at each call; "" when missing.
  std::string getTableData(E_TABLE table);

  static std::string getTableName(E_TABLE table);
  // A table's two files in the download folder. The second marks by its size that the first one is sound.
  static std::string getTableFileName(const std::string& name);
  static std::string getTableFileNameTemp(const std::string& name);

  // Completes the download folder from the tables that ship with the game.
  void setLoad();
  // Downloads what has changed on the server.
  void requestInfo(Done done, Progress progress);
  void requestLanguage(const std::string& language, Done done, Progress progress);

  // The version of the tables in the download folder.
  int getVersion() const;
  void setVersion(int version);
  // Makes the next setLoad start again from the shipped tables, after an update of the game.
  void setVersionNew(bool isNew) { _isVersionNew = isNew; }

 private:
  std::string livePath(const std::string& name) const { return _folder + getTableFileName(name); }
  std::string backupPath(const std::string& name) const { return _folder + getTableFileNameTemp(name); }
  bool isSound(const std::string& name) const;
  // Copies a shipped table; false when there is no room for it.
  bool install(const std::string& name);

  void responseInfo(const ServerReply& reply);
  void responseLanguage(const ServerReply& reply);
  void startChain(int version, Vector<ObjTable*> tables);
  void downloadStart();
  // Puts a downloaded file in the place of the current table; false when it is not what was listed.
  bool replaceTable(const std::string& download);
  void finish(bool succeeded);

  std::string _folder;
  bool _isVersionNew = false;

  // What is being downloaded, and the version that the tables have afterwards.
  Vector<ObjTable*> _waiting;
  RefPtr<ObjTable> _current;
  RefPtr<Downloader> _downloader;
  int _versionToSave = 0;
  int _total = 0;
  int _finished = 0;
  StoredCallback<bool> _done;
  Progress _progress;
};
