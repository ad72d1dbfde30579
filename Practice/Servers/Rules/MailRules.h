#pragma once

#include "Hotfix/Proto/mail.pb.h"
#include "Practice/Servers/Player.h"

namespace Practice {

// Puts a letter into a player's mailbox, whether he is connected or not. It gets its id and its time here.
void SendMail(Player& to, Hotfix::mail_info mail);
// What one player writes to another.
void SendLetter(const Player& from, Player& to, const std::string& words);

}  // namespace Practice
