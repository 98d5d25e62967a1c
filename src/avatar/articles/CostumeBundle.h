#pragma once

#include "avatar/articles/AbstractArticle.h"
#include "platform/core/Event.h"

/// Clothes that are sold and put on together.
class CostumeBundle : public AbstractArticle
{
public:
	using AbstractArticle::AbstractArticle;
	explicit CostumeBundle(const GameItem& inItem);					// any item of the pack
	ArticleType slot() const override								{ return ArticleType::CostumeBundle; }

	void AddCostumeItem(const GameItem& inItem);					// the catalogue's article of that item, if it has one
	void Apply() override;
	void Load() override											{ }
	void Remove() override;											// no costume is taken off as a whole: says so
	void Unload() override;

	bool pIsWorn() const;											// all of it

	static Event<ArticleType, bool>& OnLockStatus();				// of each piece that is put on: whether the player doesn't own it

	std::vector<Ref<AbstractArticle>> packArticles;

private:
	static void EquipGameItem(ArticleType inType, Ref<AbstractArticle> inArticle);
	static void UpdateLockStatus(ArticleType inType, const AbstractArticle& inArticle);
};
