#include "framework/core/args.h"

namespace Tovin {

// Here rather than in the header, as every sender would else carry a copy.
Arg::Arg() = default;
Arg::Arg(const Arg&) = default;
Arg::Arg(Arg&&) noexcept = default;
Arg& Arg::operator=(const Arg&) = default;
Arg& Arg::operator=(Arg&&) noexcept = default;
Arg::~Arg() = default;

} // namespace Tovin
