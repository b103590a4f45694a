#pragma once

class InfoProduct;
class Node;

// All that a product holds, as a row of slots with their counts. What comes day by day has a mark.
Node* productItemRow(const InfoProduct& product, float scale = 1);
