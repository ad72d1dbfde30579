/*
 * Decides whether an address may be used: debug builds accept any, others refuse those that
 * Engine::IsInsecure reports.
 */
#include "Model/Net/AddressPolicy.h"

#include "Engine/Net/Address.h"
#include "Model/Core/Define.h"

namespace Model {

std::string RefusalReason(const std::string& address) {
    if (Define::IsDebug() || !Engine::IsInsecure(address)) return {};
    return "only development builds may use unencrypted connections: use https:// or wss://";
}

}  // namespace Model
