/*
 * Checks the order in which the queue gives out its entries, and its searches. Entries pushed
 * before the first read are put in order by that read, while later ones are inserted into the
 * ordered rest, so equal priorities come out differently in the two cases.
 */
#include "foundation/containers/priority_queue.h"

namespace gridlane {
namespace {

/// Its entries are texts such as "2b". The digit is the priority, and the letter tells entries of equal priority apart.
using Queue = PriorityQueue<std::string>;
int Compare(const std::string& a, const std::string& b) {
    return a[0] - b[0];
}

std::string PopAll(Queue& queue) {
    std::string order;
    while (queue.Count() > 0) {
        order += queue.Top() + " ";
        queue.Pop();
    }
    return order;
}

TEST(PriorityQueue, GivesTheLowestFirst) {
    struct Case {
        std::vector<std::string> before, after;  // pushed before and after the first read
        std::string order;
    };
    // Two equal entries pushed before the read come out swapped, as 1B 1A. Pushed after it, 1B and
    // 1C keep their order behind 1A.
    for (const Case& c :
         {Case{{"5", "3", "8", "1", "9", "2", "7"}, {}, "1 2 3 5 7 8 9 "}, Case{{"1A", "1B"}, {}, "1B 1A "},
          Case{{"1A", "1B", "1C"}, {}, "1B 1A 1C "}, Case{{"1A", "1B", "1C", "1D"}, {}, "1D 1B 1A 1C "},
          Case{{"1A"}, {"1B", "1C"}, "1A 1B 1C "}, Case{{"3", "2"}, {"1", "4", "0"}, "0 1 2 3 4 "}}) {
        Queue queue(0, Compare);
        std::ranges::for_each(c.before, [&](const std::string& item) { queue.Push(item); });
        // This read separates the two groups of pushes.
        queue.Top();
        std::ranges::for_each(c.after, [&](const std::string& item) { queue.Push(item); });
        EXPECT_EQ(PopAll(queue), c.order);
        // On an empty queue Pop does nothing, and Top gives an empty text.
        queue.Pop();
        EXPECT_EQ(queue.Top(), "");
    }
}

TEST(PriorityQueue, SearchesInStorageOrder) {
    Queue queue(20, Compare);
    for (const char* item : {"3x", "1x", "2"}) {
        queue.Push(item);
    }
    auto isX = [](const std::string& item) { return item.ends_with('x'); };
    // Nothing has been read yet, so the entries lie as they were pushed, and "3x" is found before
    // "1x" despite its priority.
    EXPECT_EQ(queue.Find(isX), "3x");
    EXPECT_EQ(queue.FindIndex(1, 2, isX), 1);
    // A start just behind the last entry is allowed with a count of 0. The limit is the 3 entries,
    // not the 20 given above.
    EXPECT_EQ(queue.FindIndex(3, 0, isX), -1);
    EXPECT_THROW(queue.FindIndex(-1, 0, isX), std::out_of_range);
    EXPECT_THROW(queue.FindIndex(0, 4, isX), std::out_of_range);
    EXPECT_THROW(queue.Find(nullptr), std::invalid_argument);
}

}  // namespace
}  // namespace gridlane
