#pragma once

class Call;

namespace drawBoard {

// Once the player's board is over, mails him what is in the boxes that he has earned and left closed.
void closeLast(Call& call);

}  // namespace drawBoard
