#include "Model/Net/AddressPolicy.h"

#include "Engine/Net/Address.h"
#include "Model/Core/Define.h"

namespace Model {

std::string RefusalReason(const std::string& address) {
    if (Define::IsDebug() || !Engine::IsInsecure(address)) return {};
    return "it travels in the clear, which only development builds may do; its server has to be given as "
           "https:// or wss://";
}

}  // namespace Model
