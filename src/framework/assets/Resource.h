#pragma once

#include "framework/assets/ResourceTypes.h"
#include "platform/data/Bundle.h"
#include "platform/net/WebCall.h"

#include <map>

/// One file that is loaded or loading: a bundle, a text, a picture. It knows who waits for it, how many use it, and which
/// other bundles it needs. `ResourceManager` holds it and frees it when nobody is left.
class Resource : public std::enable_shared_from_this<Resource>
{
public:
	/// A bundle or loose file by its name, or anything by its address.
	Resource(std::string inKey, bool inIsAddress, ResourceType inType, bool inDownloadOnly);

	/// One more user, who gets an answer: now, if all is there.
	void				AddAsset(const std::string& inPath, ResourceType inType, ResourceCallback inCallback, bool inWithDependencies);
	void				Read();										// unless that has begun; for others that need this one

	/// Answers once all that it needs has arrived too.
	void				Check();
	/// Answers all who wait with an error. They are no users any more.
	void				EndRequests(const std::string& inReason);

	void				RemoveUser(const std::string& inPath);		// who has, or still waits and gets an answer all the same
	bool				RemoveWaiting(const std::string& inPath);	// false when nobody waits for this
	void				KeepDependencies();							// for good
	void				ReleaseData();								// what was taken from the bundle stays
	void				Free(bool inWithLoadedObjects);

	const std::string&	pKey() const								{ return mURL; }
	ResourceType		pType() const								{ return mResourceType; }
	int					pRefCount() const;							// users; bundles that need this one don't count
	const std::shared_ptr<Bundle>& pBundle() const					{ return mBundle; }
	ByteView			pBytes() const								{ return mObject ? ByteView(mObject->pContent()) : ByteView(); }		// of a loose file
	bool				pIsLoaded() const							{ return mStage == Stage::Loaded || (mStage == Stage::Arrived && mWasLoaded); }
	bool				pWaitsForOthers() const						{ return mStage == Stage::Arrived; }
	bool				WasDelivered(const std::string& inPath) const;
	bool				Needs(const Resource& inOther) const;

	bool mImmortal = false;											// a change of scene doesn't end the load

private:
	enum class Stage { Fresh, Loading, Arrived, Loaded, Failed };

	/// Somebody who waits.
	struct AssetInfo
	{
		std::string _URL;											// as it was asked for
		ResourceType _Type;
		ResourceCallback _Event;
	};

	/// Who uses one path. Requests are given back by path, not by who has made them.
	struct PathUsers
	{
		bool mWasDelivered = false;
		int mHolding = 0;
		int mLeftWaiting = 0;										// given back before their answer
	};

	bool				IsBundle() const;
	bool				HasContent() const							{ return (mStage == Stage::Arrived || mStage == Stage::Loaded) && (mBundle || !IsBundle()); }
	void				ObtainDependencies();
	void				OnResourceLoaded(const std::shared_ptr<WebCall>& inCall, float inProgress, bool inComplete);
	void				Take(const std::shared_ptr<WebCall>& inCall);		// throws when the content is damaged
	void				Retry(const std::string& inReason);
	void				Fail(const std::string& inReason);
	void				Deliver();
	AssetInfo			TakeRequest();
	bool				HasLeft(const AssetInfo& inRequest);		// was given back; asked once
	void				SendEvent(ResourceEvent inEvent, const AssetInfo& inRequest, const Asset& inAsset) const;
	Asset				ObjectFor(const AssetInfo& inRequest) const;

	std::string mURL;												// the key, compared without case
	std::string mBundleName;										// whose hash and dependencies count
	bool mIsAddress;
	ResourceType mResourceType;										// how it is read; each request has a type of its own
	bool mDownloadOnly;												// the first answer holds no bundle, sound or bytes
	Stage mStage = Stage::Fresh;
	int mKept = 0;													// bundles that were freed without this one
	static constexpr int cRetries = 2;
	int mRetryCount = cRetries;										// left
	std::optional<std::string> mHash;								// of a bundle, as the version list says

	std::vector<AssetInfo> mAssets;									// in the order of asking
	std::map<std::string, PathUsers> mPaths;
	bool mWasLoaded = false;
	std::vector<std::shared_ptr<Resource>> mDependencies;			// all of them, those of others too
	bool mKnowsDependencies = false;

	std::shared_ptr<Bundle> mBundle;
	std::shared_ptr<WebCall> mObject;								// a loose file's bytes
	Asset mContent;													// and what they are
};
