#pragma once

class Server;

// The game shows of each currency what the server holds of it.
void expectBalancesOf(Server& server);
// The same for the events. The game learns of these on their screens and in the skin shop, so visit those
// first.
void expectEventBalancesOf(Server& server);
