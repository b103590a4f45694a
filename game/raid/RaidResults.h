#pragma once

namespace raid {

// The codes in the "_result" of the raid's replies.
enum Result { noAnswer = 0, success = 1, notAllowed = 2, notEnough = 3, closed = 8, closing = 9 };

}  // namespace raid
