// Remembers where exceptions are thrown: the game catches them at its borders and logs only their text.
#include "monkey/Faults.h"

#include <dlfcn.h>
#include <typeinfo>

#if !__has_feature(address_sanitizer)
extern "C" [[noreturn]] void __cxa_throw(void* inObject, std::type_info* inType, void (*inEnd)(void*))
{
	Faults::Thrown& thrown = Faults::sThrown[Faults::sThrows++ % 4];
	thrown.mCount = backtrace(thrown.mFrames, 20);
	using Throw = void (*)(void*, std::type_info*, void (*)(void*));
	static const auto original = reinterpret_cast<Throw>(dlsym(RTLD_NEXT, "__cxa_throw"));
	original(inObject, inType, inEnd);
	__builtin_unreachable();
}
#endif
