#pragma once

class Node;

// What looks the same in several popups of the revival.

// Along the lower edge of a button.
void addGemPrice(Node* button, int gems);
