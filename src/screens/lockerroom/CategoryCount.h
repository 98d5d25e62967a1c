#pragma once

#include "platform/core/Describe.h"
#include "player/configuration/records/ArticleType.h"

class Label;

/// How many new things each tab and bag has, on badges. A badge is the parent of its label.
struct CategoryCount
{
	struct Badge
	{
		int _Count = 0;

	protected:
		void SetActiveAndText(Ref<Label> inLabel) const;			// seen when there is something to count
		void Reset(Ref<Label> inLabel);
	};

	struct BagCategoryCount : Badge
	{
		std::string _BagID;
		Ref<Label> _TabCountLabel;

		void SetActiveAndText() const								{ Badge::SetActiveAndText(_TabCountLabel); }
		void Reset()												{ Badge::Reset(_TabCountLabel); }
		DESCRIBE(BagCategoryCount, _BagID, _TabCountLabel, _Count)
	};

	struct SubArticlesCount : Badge
	{
		ArticleType _Type{};
		Ref<Label> _CountLabel;

		void SetActiveAndText() const								{ Badge::SetActiveAndText(_CountLabel); }
		void Reset()												{ Badge::Reset(_CountLabel); }
		DESCRIBE(SubArticlesCount, AS_NAME(_Type), _Count, _CountLabel)
	};

	std::vector<BagCategoryCount> _BagCategoryCount;
	std::vector<SubArticlesCount> _SubCategoryCount;

	DESCRIBE(CategoryCount, _BagCategoryCount, _SubCategoryCount)
};
