#pragma once

#include "framework/core/BaseBehaviour.h"

class Sprite;

/// Dots on a group of tabs: one for each kind of clothes with something new, and one for the group.
class LockerRoomNotification : public BaseBehaviour
{
public:
	struct NotifierTypeData
	{
		std::string id;												// name of an `ArticleType` or a `GameItem::Subcategory`: "Shoes", "JerseySS"
		Ref<Sprite> _SubNotification;

		DESCRIBE(NotifierTypeData, id, _SubNotification)
	};

	void OnNewItemSave();											// shows what the profile marks as new

	/// How many new ones there are, by id. Filled when it is empty, and emptied by whoever has shown them.
	static OrderedMap<std::string, int>& newArticleDic();

	Ref<Sprite> _MainNotification;
	std::vector<NotifierTypeData> _NotifiertypeData;

	DESCRIBE(LockerRoomNotification, BASE(BaseBehaviour), _MainNotification, _NotifiertypeData)
};
