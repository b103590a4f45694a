#pragma once

// The message boxes that tell what came of asking for a friendship, and of answering a request. They take
// what the manager's callback gives.
namespace friendNotices {

void ofRequest(bool isAnswered, int result);
void ofAnswer(bool isAnswered, int result);

}  // namespace friendNotices
