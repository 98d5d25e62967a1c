#include "app/GSConfiguration.h"

#include "framework/util/JsonExtensions.h"
#include "platform/core/Service.h"

Catalog& GSConfiguration::mCatalog()
{
	return State<Catalog>();
}

void GSConfiguration::InjectOfflineCalalog(DataSet inSet, std::string_view inJson)
{
	const Member* table = Catalog::StaticClass().Field(EnumName(inSet));
	if (!table)
		return;
	Catalog fresh;													// what the text lacks must not stay
	Json::Read(inJson, *table->mType, table->In(&fresh), JsonSettings());
	table->mType->mCopy(table->In(&mCatalog()), table->In(&fresh));
}
