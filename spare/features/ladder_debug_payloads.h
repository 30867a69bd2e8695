// Samples of the server's data, for development.
#pragma once

namespace gridlane {

struct LadderDebugPayloads {
    /// A ladder with two zones of two rungs. The first rung can be won three times, the third any number of times.
    static constexpr const char* ladderJsonPayload = R"({
        "id": "7d1c0a52-3b6e-4f18-9a44-0c5e2b7f9d31", "name": "Sample", "rqMin": 150, "rqMax": 500,
        "startDateTime": "2024-01-01T10:00:00.000Z", "endDateTime": "2124-01-01T10:00:00.000Z",
        "ticketAttemptsBased": true, "maxTickets": 0, "zoneSize": 2, "bonusPointMultiplier": 40,
        "zoneEligibility": [{"targetRQ": 450}],
        "zoneFlexibleCriteria": [
            {"flexibleCriteriaId": "1b0f6c7e-52a9-4d03-8e61-f4a7c9d25b80", "flexibleCriteriaRequired": [3],
             "filteringQueryString": "[\"\\\"drivetype\\\"=\\\"RWD\\\"\"]"},
            {}],
        "rungPrizes": [
            [{"prizeType": 1, "prizeValue": "500", "prizeMaxClaims": 3}, {"prizeType": 2, "prizeValue": "10"}],
            [{"prizeType": 0, "prizeValue": "800", "prizeMaxClaims": 1}],
            [{"prizeType": 1, "prizeValue": "100", "prizeMaxClaims": 0}],
            []]})";

    static constexpr const char* cardRecordJson = R"({
        "cardRecordId": "5a3e9f10-6c27-4b8d-b1f2-7e04d6a8c395", "cardId": "c111465e-f6fe-5d2c-b161-829afefbda3a",
        "engineMajor": 2, "engineMinor": 1})";

    static constexpr const char* cardRecordsJson = R"([
        {"cardRecordId": "5a3e9f10-6c27-4b8d-b1f2-7e04d6a8c395", "cardId": "c111465e-f6fe-5d2c-b161-829afefbda3a"},
        {"cardRecordId": "c8b27d46-0e91-4a5c-93d7-2f61e8b04a17", "cardId": "3d203584-a0b9-52a1-a57f-02538cf7332c"}])";
};

}  // namespace gridlane
