#pragma once

class Call;

namespace limitedDraw {

// Mails the player the bonus prizes that he has earned in the last round and not claimed.
void closeLast(Call& call);

}  // namespace limitedDraw
