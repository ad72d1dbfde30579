#pragma once

class Client;

// Leaves the client alone, as somebody does who forgets his phone, and expects that it ends with the memory
// and the routines that it had at first. That is for minutes, or for as many hours as HOURS_ALONE says, which
// also prints what it has by and by. What comes once in the minutes before that doesn't count.
void LeaveAlone(Client& client, int minutesBefore = 3);
