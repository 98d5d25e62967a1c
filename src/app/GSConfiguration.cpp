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
	void* content = table->In(&mCatalog());
	table->mType->mClear(content);
	Json::Read(inJson, *table->mType, content, JsonSettings());
}
