#pragma once

#include "Hotfix/Proto/mail.pb.h"
#include "Practice/Servers/Player.h"

namespace Practice {

// Adds an item that the player can take from the mail.
void Attach(Hotfix::mail_info& mail, int tid, int count);
// Delivers a mail, even if the player is disconnected. Sets its id and, if missing, its time.
void SendMail(Player& to, Hotfix::mail_info mail);
// Delivers a mail from another player.
void SendLetter(const Player& from, Player& to, const std::string& words);

}  // namespace Practice
