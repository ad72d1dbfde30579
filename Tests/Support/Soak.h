#pragma once

class Client;

// A soak test: lets the client run idle and expects that it doesn't need more memory or coroutines in the
// end. Runs for some minutes of the client's time, or for SOAK_HOURS hours; then it also prints the memory.
// The `warmUpMinutes` warm the client up and don't count.
void Soak(Client& client, int warmUpMinutes = 3);
