/*
 * Covers the base that other engine types build on: weak references that notice the end of their
 * target, parameters that carry one value with its exact type, and classes and enums that can be
 * reached by name. Square and Suit serve as the samples throughout, with Square seen both as an
 * Object and through the unrelated interface IShape.
 */
#include "engine/core/object.h"

#include "engine/core/param.h"

namespace engine {
namespace {

struct IShape {
    virtual ~IShape() = default;
    virtual int Corners() const = 0;
};
// Counting goes on from the last given number, so Clubs is 8.
NAMED_ENUM(Suit, int, Hearts, Spades = 7, Clubs)

class Square : public Object, public IShape {
    DESCRIBE(Square, Object, size, Grow, Rename)
public:
    int size = 1;
    std::string name;
    int Corners() const override { return 4; }
    void Grow(int by) { size += by; }
    void Rename(const std::string& to) { name = to; }
};
DESCRIBED(Square)

TEST(Ref, ReadsAsNoneAndThrowsOnceTheTargetIsGone) {
    auto square = std::make_shared<Square>();
    Ref<IShape> shape = square;
    Ref<Square> copy = square;
    EXPECT_EQ(shape->Corners(), 4);
    EXPECT_EQ(copy.As<IShape>(), shape.Get());
    square.reset();
    // A new object may take over the place of the old one; references to the old one must still
    // read as empty and not lead to the newcomer.
    auto inTheSameSlot = std::make_shared<Square>();
    Ref<Square> other = inTheSameSlot;
    EXPECT_FALSE(shape);
    EXPECT_EQ(copy.Get(), nullptr);
    EXPECT_THROW(shape->Corners(), EmptyReference);
    EXPECT_THROW(*Ref<Square>(), EmptyReference);
    EXPECT_TRUE(other);
}

TEST(Ref, DoesNotFollowACopyOfItsTarget) {
    auto square = std::make_shared<Square>();
    Ref<Square> ref = square;
    // Copying the object must not copy its identity, or ref would stay alive through the copy.
    auto copy = std::make_shared<Square>(*square);
    square.reset();
    EXPECT_FALSE(ref);
    EXPECT_TRUE(Ref<Square>(copy));
}

TEST(Use, KeepsAPlainServiceAndWatchesOneOfTheScene) {
    auto plain = std::make_shared<Square>();
    // From a shared pointer Use takes a share and keeps the object alive; from a raw pointer, as
    // below, it only watches.
    Use<IShape> kept = plain;
    plain.reset();
    EXPECT_EQ(kept->Corners(), 4);

    auto ofTheScene = std::make_unique<Square>();
    Use<IShape> watched = ofTheScene.get();
    ofTheScene.reset();
    EXPECT_FALSE(watched);
}

TEST(Param, IsOnlyWhatItCarries) {
    auto square = std::make_shared<Square>();
    Param object = square;
    EXPECT_EQ(object.As<IShape>(), square.get());
    EXPECT_EQ(object.As<Square>(), square.get());
    EXPECT_EQ(object.Share<IShape>().get(), square.get());
    EXPECT_EQ(object.As<int>(), nullptr);

    EXPECT_EQ(*Param(3).As<int>(), 3);
    // Nothing is converted: an int is not read as a float, nor 8 as a Suit, although Clubs has
    // that number. Objects can be asked for by class or by interface.
    EXPECT_EQ(Param(3).As<float>(), nullptr);
    EXPECT_EQ(*Param(true).As<bool>(), true);
    EXPECT_EQ(*Param("text").As<std::string>(), "text");
    EXPECT_EQ(Param(Suit::Clubs).As<Suit>(), Suit::Clubs);
    EXPECT_EQ(Param(8).As<Suit>(), std::nullopt);
    EXPECT_EQ(*Param::Of(std::vector<int>{1, 2}).As<std::vector<int>>(), (std::vector<int>{1, 2}));
    // A null pointer carries nothing, not even its type.
    EXPECT_TRUE(Param(static_cast<Square*>(nullptr)).IsNone());
}

TEST(Param, OfASceneObjectEndsWithIt) {
    auto square = std::make_unique<Square>();
    // A raw pointer gives the Param no share in the object, so it turns into none when the owner
    // lets go.
    Param param = square.get();
    EXPECT_TRUE(param);
    square.reset();
    EXPECT_TRUE(param.IsNone());
}

TEST(Describe, FindsFieldsAndOperationsByName) {
    const ClassInfo* info = ClassInfo::Find("Square");
    ASSERT_NE(info, nullptr);
    // The object is made and changed through names alone; size goes from 5 to 7 by Grow(2). An
    // argument of the wrong type throws instead of being converted.
    std::unique_ptr<Object> made = info->create();
    info->FindField("size")->In<int>(*made) = 5;
    info->FindOperation("Grow")->call(*made, 2);
    info->FindOperation("Rename")->call(*made, "big");
    EXPECT_EQ(dynamic_cast<Square&>(*made).size, 7);
    EXPECT_EQ(dynamic_cast<Square&>(*made).name, "big");
    EXPECT_THROW(info->FindOperation("Grow")->call(*made, "two"), std::invalid_argument);
    EXPECT_TRUE(made->Class().IsA(Object::StaticClass()));
}

TEST(EnumType, LeadsFromNamesToNumbersAndBack) {
    EXPECT_EQ(ToText(Suit::Clubs), "Clubs");
    EXPECT_EQ(EnumFromText<Suit>("Spades"), Suit::Spades);
    EXPECT_EQ(EnumFromText<Suit>("spades"), std::nullopt);
    EXPECT_EQ(TypeOf<Suit>().ValueOfAnyCase("spades"), 7);
    // A number without a name is written as its digits.
    EXPECT_EQ(ToText(static_cast<Suit>(99)), "99");
    // The list is evaluated like a C++ enum: Both is 1 | 8 = 9, and Next follows -2 as -1. The
    // trailing underscore of Default_ is dropped from the name.
    EnumType flags("Flags", "A = 1 << 0, B = 1 << 3, Both = A | B, Minus = -2, Next, Default_ = 0x10");
    EXPECT_EQ(flags.ValueOf("Both"), 9);
    EXPECT_EQ(flags.ValueOf("Next"), -1);
    EXPECT_EQ(flags.ValueOf("Default"), 16);
}

}  // namespace
}  // namespace engine
