#pragma once

/// The objectives of a level.
class QuestManager
{
public:
	static void QuestEventMiss()									{ }
};
