#pragma once

#include <string>
#include <utility>

#include "game/core/JsonText.h"

// What a handler gives back. Its changes are saved only with status 200, and never with a refusal.
struct Answer {
  // Most answers are a JSON document.
  Answer(const JsonText& json) : body(json.text()) {}
  Answer(int status, std::string body, std::string type = "application/json")
      : status(status), body(std::move(body)), type(std::move(type)) {}

  // Says no with a code in "_result", or with a reply of the feature's own.
  static Answer refusal(int result) { return refusalWith(JsonText::object({{"_result", result}})); }
  static Answer refusalWith(const JsonText& json) {
    Answer answer(json);
    answer.isRefusal = true;
    return answer;
  }

  bool isGranted() const { return status == 200 && !isRefusal; }
  bool isObject() const { return body.ends_with('}'); }
  // One more member of an answer that is a JSON object.
  void add(const std::string& name, const JsonText& value) {
    body.pop_back();
    body += (body == "{" ? "\"" : ",\"") + name + "\":" + value.text() + "}";
  }

  int status = 200;
  std::string body;
  // The content type, by which a browser tells a page from a picture.
  std::string type = "application/json";
  bool isRefusal = false;
};
