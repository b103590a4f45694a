#pragma once

class Server;

// The game shows of each currency what the server holds of it.
void expectBalancesOf(Server& server);
