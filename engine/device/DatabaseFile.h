#pragma once

#include <future>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

struct sqlite3;
struct sqlite3_stmt;

// An SQLite database in one file. What was committed is there for everybody who opens the file later, however
// this process ended. Every call throws when the file fails it.
class DatabaseFile {
 public:
  struct Content {
    // Makes the tables that are missing.
    const char* tables;
    // Reads and writes in all of them; it is taken back.
    const char* trial;
    // Deletes what must not stay when rows that belong to it were lost.
    const char* afterLoss;
  };

  // One SQL statement with its values.
  class Statement {
   public:
    using Value = std::variant<int, std::string_view>;

    Statement(DatabaseFile& file, const std::string& sql, std::initializer_list<Value> values = {});
    // False when there is no further row.
    bool step();
    // Runs it to its end with other values.
    void run(std::initializer_list<Value> values);
    int integer(int column = 0) const;
    std::string text(int column = 0) const;

   private:
    friend DatabaseFile;
    struct Close {
      void operator()(sqlite3_stmt* statement) const;
    };
    void bind(std::initializer_list<Value> values);

    DatabaseFile& _file;
    std::unique_ptr<sqlite3_stmt, Close> _statement;
  };

  // All changes during its life take effect together with `commit`, or not at all.
  class Transaction {
   public:
    explicit Transaction(DatabaseFile& file);
    Transaction(const Transaction&) = delete;
    ~Transaction();
    void commit();

   private:
    DatabaseFile& _file;
  };

  // Without a file name, all is forgotten at the end. A file that can't be read and written now stays as it
  // is, and the exception names it and the reason. Only one whose content is damaged is put aside, as
  // "….damaged", and what can be read of it begins a new one. Where it is a backup, put beside the log of a
  // process that was killed, it is read without that log; both are kept as "….found".
  DatabaseFile(std::string file, const Content& content);
  DatabaseFile(const DatabaseFile&) = delete;

 private:
  struct Close {
    void operator()(sqlite3* database) const;
  };

  // Opens it, and gives back whether that fails because of its content. Throws any other problem.
  bool isDamaged(const Content& content);
  void open(const Content& content);
  void rescue(const Content& content);
  void copyReadableRows(DatabaseFile& target);
  void copyReadableRows(DatabaseFile& target, const std::string& table);
  void run(const char* sql);
  static int afterCommit(void* self, sqlite3* database, const char* name, int pages);

  std::string _file;
  std::unique_ptr<sqlite3, Close> _database;
  std::future<void> _tidying;
};
