#pragma once

// What the cards and popups of all shops show of a product.

class CText;
class InfoProduct;
class Node;
class ScrollView;

// All that it holds, as a row of slots with their counts. What comes day by day has a mark.
Node* productItemRow(const InfoProduct& product, float scale = 1);
// Asks the catalogue now and every few seconds, until it has a price for the label.
void showPriceOnceKnown(CText* label, int idx, float secondsBetween);
// In the card's top right corner: the time until the limit is renewed or the sale ends, and how much of the
// limit is used.
void addSaleLabels(Node* card, const InfoProduct& product);
// The red dot on the card of a daily product whose reward waits.
void markDailyReward(Node* card, const InfoProduct& product);

// The arrow at the foot of a list, which fades as the list comes to its end.
Node* moreBelowMarker();
void showMoreBelow(Node* marker, const ScrollView& view);
