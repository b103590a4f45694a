#pragma once

#include <functional>
#include <span>
#include <vector>

#include "engine/base/Geometry.h"

class MenuItem;
class Node;

// A product that holds tickets. The numbers are only shown; what it grants stands in the catalogue.
struct TicketOffer {
  int product;
  int tickets;
  int bonus;
};

inline constexpr Size ticketOfferSize{506, 100};

// Fills the list from its top with those offers that the catalogue has; the place of another stays empty.
// Gives back the rows: buttons with their product as their tag.
std::vector<MenuItem*> listTicketOffers(Node* list, std::span<const TicketOffer> offers,
                                        const char* ticketPicture,
                                        const std::function<void(int product)>& onClick);
