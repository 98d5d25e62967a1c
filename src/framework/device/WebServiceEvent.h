#pragma once

/// How far a request to the web service is.
enum class WebServiceEvent { NONE, PROGRESS, COMPLETE, ERROR };
