#include "framework/ioc/BindingManager.h"

#include "framework/ioc/Command.h"
#include "platform/core/Service.h"

#include <cxxabi.h>

REGISTER(BindingManager)

namespace
{
	struct CurrentManager
	{
		Ref<BindingManager> mManager;
	};
}

Ref<BindingManager> BindingManager::Find()
{
	return State<CurrentManager>().mManager;
}

void BindingManager::Created()
{
	if (Find())
		return pObject().Destroy();									// the first scene has come again: all that stayed holds the old signals
	State<CurrentManager>().mManager = *this;
	pObject().pPersistent(true);
	SetBindings();
	SetFlow();
	mCommandBinder.AddListeners();
}

static std::string FieldTypeName(const FieldType& inType)
{
	if (inType.mKind == FieldKind::Reference)
		return std::string(inType.mTarget);
	const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(inType.mInfo->name(), nullptr, nullptr, nullptr), &std::free);
	return name ? name.get() : inType.mInfo->name();
}

static void Fill(void* inObject, const ClassInfo& inClass, const TypeTable& inBindings, std::string_view inTag, std::string_view inOptionalTag, const char* inReport)
{
	for (const Member& member : inClass.mFields)
		if (!member.mTag.empty() && (member.mTag == inTag || member.mTag == inOptionalTag))
			if (!inBindings.CopyTo(member.In(inObject), *member.mType->mInfo) && member.mTag == inTag)
				Log::Error(inReport + FieldTypeName(*member.mType));
}

void InjectBindings::Inject(void* inObject, const ClassInfo& inClass)
{
	if (const Ref<BindingManager> manager = BindingManager::Find())
		Inject(inObject, inClass, manager->_Bindings());
}

void InjectBindings::Inject(void* inObject, const ClassInfo& inClass, const TypeTable& inBindings)
{
	for (const char* tag : {"InjectSignal", "InjectModel"})
		Fill(inObject, inClass, inBindings, tag, {}, "Inject-> Could not find binding for type : ");
}

void InjectBindings::InjectParameters(AbstractCommand& inCommand, const TypeTable& inBindings)
{
	Fill(dynamic_cast<void*>(&inCommand), inCommand.GetClass(), inBindings, "InjectParameter", "InjectParameterOptional",
		 "InjectParameters-> Could not find binding for type : ");
}
