/*
 * Places the props of a plan and records on a grid of plots what each piece of land is used for.
 * Choose picks a mesh, size and paint, the Add methods decide on a position, and Put, PutAcross or
 * Bend hands the mesh to the builder and marks the plots. HasRoom reads those marks, so whatever
 * is placed first has priority. One seeded generator serves all choices, so an added or removed
 * draw, or a different order, changes everything that is chosen after it.
 */
#include "features/race_view/scenery/furnisher.h"

#include "features/race_view/scenery/road.h"

namespace gridlane {

namespace {

constexpr float kPlotSize = 2;
constexpr float kSpannedWidth = 10;  // the width of road for which gantries and bumps are made
constexpr float kPlainFrom = 38;     // metres from the road; beyond them, a prop's simpler mesh is enough
constexpr float kFarFrom = 110;
constexpr float kFoundations = 3;  // how much the height of the ground may vary below one prop
constexpr float kWading = 0.35f;   // the depth of water in which reeds and poles can stand
// Bends with a radius of 260 metres or more count as straight.
constexpr float kTrueBend = 1 / 260.f;

}  // namespace

// Scales first, then turns, then moves. Code that passes in a distance that is already scaled must
// divide it by the scale.
glm::vec3 Furnisher::Standing::ToWorld(glm::vec3 own) const {
    return position + glm::angleAxis(glm::radians(heading), glm::vec3(0, 1, 0)) * (own * scale);
}

glm::vec2 Furnisher::Standing::HalfSize() const {
    return OnMap(prop->bounds.Size() * scale) * (prop->isPlant ? 0.25f : 0.5f);
}

Furnisher::Furnisher(const Course& course, const Ground& ground, const Season& season, const Supplies& supplies,
                     PropBuilder& builder, Lamplight& lamplight)
    : m_course(course),
      m_ground(ground),
      m_season(season),
      m_supplies(supplies),
      m_builder(builder),
      m_lamplight(lamplight),
      m_plots(course.GetBounds(), Ground::kNear, kPlotSize) {}

MapGrid<Plot> Furnisher::Furnish(const TrackPlan& plan) && {
    // The order sets the priority. Road furniture and sites are placed without a check for room,
    // and the rows and groves after them have to fit around what is there.
    AddRoadFurniture(plan.road);
    std::ranges::for_each(plan.sites, std::bind_front(&Furnisher::AddSite, this));
    std::ranges::for_each(plan.rows, std::bind_front(&Furnisher::AddRow, this));
    std::ranges::for_each(plan.groves, std::bind_front(&Furnisher::AddGrove, this));
    // Moves the grid out, so a Furnisher can be used for one plan only. The && after the method's
    // parameters makes callers show this.
    return std::move(m_plots);
}

const Prop& Furnisher::PropNamed(const std::string& name) {
    auto mesh = m_supplies.props.find(name);
    if (mesh == m_supplies.props.end()) {
        throw std::runtime_error("There is no prop " + name);
    }
    // Builds each prop once. A std::map doesn't move its entries when it grows, so the pointers in
    // Standing stay valid while other props are added.
    return m_props.try_emplace(name, *mesh->second).first->second;
}

std::optional<Furnisher::Standing> Furnisher::Choose(const auto& choice, bool isFar) {
    std::string name = m_chance.OneOf(choice.props);
    // The name can be a role that the season fills with one of its own meshes, or else the name of
    // a mesh.
    if (const Season::Role* role = m_season.FindRole(name)) {
        name = m_chance.OneOf(role->meshes);
    }
    if (name.empty()) {
        return std::nullopt;
    }
    if (isFar && m_supplies.props.contains(name + "Far")) {
        name += "Far";
    }
    // Values in braces are evaluated from left to right, so the size is drawn before the paint. In
    // a call with parentheses that order wouldn't be fixed.
    return Standing{&PropNamed(name), {}, 0, glm::vec3(m_chance.Between(choice.size)), m_chance.OneOf(choice.paints)};
}

void Furnisher::AddRoadFurniture(const TrackPlan::RoadPlan& road) {
    constexpr float kBumpAsMade = 0.3f;  // radians
    PutAcross(PropNamed(road.start), Road::kStartLine + 7, {});
    PutAcross(PropNamed(road.finish), m_course.Finish() + 1, {});
    for (float along = 0; along < m_course.Finish(); ++along) {
        if (float steepness = m_course.Bump(along); steepness > 0) {
            // A bump that rises at 0.15 radians gets half the height of the mesh.
            PutAcross(PropNamed(road.bump), along + 1, {}, steepness / kBumpAsMade);
        }
    }
}

void Furnisher::AddSite(const TrackPlan::Site& site) {
    for (int i = 0; i < site.count; ++i) {
        if (std::optional<Standing> standing = Choose(site)) {
            glm::vec2 place = site.at + site.step * static_cast<float>(i);
            Ground::Footing footing = m_ground.At(place);
            // In water the prop starts at the surface: ground at -3 with a depth of 2 gives -1.
            standing->position = {place.x, footing.height + std::max(footing.depth, 0.f), place.y};
            standing->heading = site.turn;
            Put(*standing);
        }
    }
}

void Furnisher::AddRow(const TrackPlan::Row& row) {
    float from = std::max(row.from, m_course.Begin() + row.every / 2);
    // Without a distance between props, the row ends where it begins, so the loop below runs once.
    // Its step of at least half a metre keeps it from running forever.
    float to = row.every > 0 ? std::min(row.to, m_course.End() - row.every / 2) : from;
    for (float along = from; along <= to; along += std::max(row.every, 0.5f)) {
        for (float beside : row.beside) {
            // A number is drawn only where the stretch suits, so a change to Suits also shifts the
            // later random choices.
            if (Suits(row.on, along, beside) && m_chance.Share() < row.chance) {
                PutBeside(row, along, beside);
            }
        }
    }
}

bool Furnisher::Suits(TrackPlan::Stretch stretch, float along, float beside) const {
    // Looks from 9 metres behind to 5 metres ahead, so that a row already reacts shortly before a
    // bend and a little after it.
    auto anyNear = [&](auto&& holds) {
        return holds(m_course.Bend(along - 9)) || holds(m_course.Bend(along)) || holds(m_course.Bend(along + 5));
    };
    switch (stretch) {
        case TrackPlan::Stretch::Straights:
            return !anyNear([](float bend) { return std::abs(bend) > kTrueBend; });
        case TrackPlan::Stretch::OutsideOfBends:
            // Left bends are negative and places to the right positive, so a negative product
            // means the outside. A left bend with a radius of 100 metres gives -0.01 on the right,
            // which is below -1/260.
            return anyNear([&](float bend) { return bend * glm::sign(beside) < -kTrueBend; });
        default:
            return true;
    }
}

void Furnisher::PutBeside(const TrackPlan::Row& row, float along, float beside) {
    std::optional<Standing> standing = Choose(row);
    if (!standing) {
        return;
    }
    // A row in the middle of the road spans it. This and the bent case return early, so neither
    // checks for room.
    if (beside == 0) {
        PutAcross(*standing->prop, along, standing->paint);
        return;
    }
    if (row.bent) {
        Bend(*standing->prop, along, beside, standing->paint);
        return;
    }
    along += m_chance.Between(0, row.scatter);
    float gap = std::abs(beside) + m_chance.Between(0, row.scatter);
    standing->position = m_course.At(along, glm::sign(beside) * (m_course.HalfWidth() + gap));
    // Mirrors the turn on the left: 30 degrees on the right become 150 there. Scattered props get
    // a random angle on top.
    standing->heading = m_course.Heading(along) + (beside < 0 ? 180 - row.turn : row.turn) +
                        (row.scatter > 0 ? m_chance.Between(0, 360) : 0);
    Ground::Footing footing = m_ground.At(OnMap(standing->position));
    // The course gave the height of the road, which can differ from that of the land beside it.
    standing->position.y = footing.height;
    // Scattered props keep off paved ground. Only plants may grow through a fence.
    Plot::Use mostUsed = standing->prop->isPlant ? Plot::Use::Cleared
                         : row.scatter > 0       ? Plot::Use::Free
                                                 : Plot::Use::Paved;
    // Evenness is the upward part of the ground's normal, so 0.7 allows slopes up to about 45
    // degrees. The prop must keep half its planned distance from the road, but never has to keep
    // more than 2 metres.
    if (footing.depth < kWading && footing.evenness > 0.7f &&
        HasRoom(*standing, mostUsed, std::min(std::abs(beside), 4.f) / 2)) {
        Put(*standing);
    }
}

void Furnisher::PutAcross(const Prop& prop, float along, Color paint, float height) {
    // A road 15 metres wide stretches the prop to one and a half times its width. Its height and
    // its length along the road aren't affected.
    float stretch = 2 * m_course.HalfWidth() / kSpannedWidth;
    auto place = [&](glm::vec3 own) {
        return m_course.At(along + own.z, own.x * stretch) + glm::vec3(0, own.y * height, 0);
    };
    m_builder.Add(prop, {place, m_course.Heading(along), paint, false});
    // The places of its legs are taken, but the cars below it must stay visible.
    for (float x : {prop.bounds.min.x, prop.bounds.max.x}) {
        glm::vec2 leg = OnMap(place({x, 0, 0}));
        m_plots.ForEach(leg - 1.f, leg + 1.f, [](Plot& plot, glm::vec2) { plot.use = Plot::Use::BuiltOn; });
    }
}

void Furnisher::Bend(const Prop& prop, float along, float beside, Color paint) {
    float side = glm::sign(beside);
    auto onMap = [&](glm::vec3 own) {
        // On the left both axes are reversed. That turns the prop by 180 degrees instead of
        // mirroring it, so its triangles still face outwards.
        return OnMap(m_course.At(along + side * own.z, beside + side * (m_course.HalfWidth() + own.x)));
    };
    // On the inside of a tight bend, or close to another stretch, a corner can be too near to the road.
    for (glm::vec3 corner : {prop.bounds.max, glm::vec3(prop.bounds.max.x, 0, prop.bounds.min.z)}) {
        // With a planned distance of 2 and a corner at 0.5, the corner should be 2.5 metres from
        // the road. Below 2.025, or in water, the whole piece is left out.
        if (m_course.NearestTo(onMap(corner)).gap < 0.85f * (std::abs(beside) + corner.x) - 0.1f ||
            m_ground.At(onMap(corner)).depth > 0) {
            return;
        }
    }
    // Takes the ground's height separately for each point, so a long piece follows the slope.
    auto place = [&](glm::vec3 own) {
        glm::vec2 at = onMap(own);
        return glm::vec3(at.x, m_ground.At(at).height + own.y, at.y);
    };
    m_builder.Add(prop, {place, m_course.Heading(along) + (side < 0 ? 180.f : 0.f), paint, false});
    Plot::Use use = prop.bounds.max.y < Prop::kFlat ? Plot::Use::Paved : Plot::Use::Cleared;
    // Steps of half a plot can't skip one. The higher use wins, so a rail doesn't free land that
    // is already built on.
    for (float z = prop.bounds.min.z; z <= prop.bounds.max.z; z += kPlotSize / 2) {
        for (float x = prop.bounds.min.x; x <= prop.bounds.max.x; x += kPlotSize / 2) {
            glm::vec2 at = onMap({x, 0, z});
            m_plots.ForEach(at, at, [use](Plot& plot, glm::vec2) { plot.use = std::max(plot.use, use); });
        }
    }
}

void Furnisher::AddGrove(const TrackPlan::Grove& grove) {
    // Gives each grove a pattern of its own, so that their patches don't coincide.
    int pattern = 20 + m_groves++;
    // On the lowest quality, 1.35 times the spacing leaves about 55% of the places.
    float spacing = grove.spacing * (m_supplies.quality > 0 ? 1.f : 1.35f);
    float reach = std::min(grove.far, Ground::kNear) + m_course.HalfWidth();
    // The bounds enclose the middle of the road, which is why the reach includes half its width.
    glm::vec2 low = OnMap(m_course.GetBounds().min) - reach;
    glm::vec2 high = OnMap(m_course.GetBounds().max) + reach;
    // A squared grove strays little from its grid, so its lines remain visible.
    float stray = grove.squared ? 0.2f * spacing : spacing;
    for (float z = low.y; z < high.y; z += spacing) {
        for (float x = low.x; x < high.x; x += spacing) {
            AddToGrove(grove, {x + m_chance.Between(0, stray), z + m_chance.Between(0, stray)}, pattern);
        }
    }
}

void Furnisher::AddToGrove(const TrackPlan::Grove& grove, glm::vec2 place, int pattern) {
    // Patches are sized by the planned spacing, so they stay the same on each quality level. The
    // sum lies between -0.2 and 1.2. With a cover of 0.5, about half of the places remain where
    // the pattern is 0.
    if (Patches(place, 14 * grove.spacing, pattern) * 0.6f + m_chance.Between(0.4f, 0.6f) > grove.cover) {
        return;
    }
    float gap = m_course.NearestTo(place).gap;
    // Thins out a natural grove from 25 metres behind its near edge. Another 90 metres on, this is
    // 2, so a quarter of the places remain, and the props there become about 1.26 times as large
    // to fill the gaps.
    float sparser = grove.squared ? 1 : 1 + std::max(gap - grove.near - 25, 0.f) / 90;
    if (gap < grove.near || gap > grove.far || m_chance.Share() * sparser * sparser > 1) {
        return;
    }
    std::optional<Standing> standing = Choose(grove, gap > kPlainFrom || m_supplies.quality == 0);
    Ground::Footing footing = m_ground.At(place);
    // The ground must lie at least half a metre above the water. Squared groves accept slopes up
    // to about 18 degrees, others up to about 40.
    if (!standing || footing.depth > -0.5f || footing.evenness < (grove.squared ? 0.95f : 0.76f)) {
        return;
    }
    standing->position = {place.x, footing.height, place.y};
    // Squared props face one of four directions: 0, 90, 180 or 270 degrees.
    standing->heading = grove.squared ? 90 * std::floor(m_chance.Between(0, 4)) : m_chance.Between(0, 360);
    standing->scale *= std::pow(sparser, 0.33f);
    if (HasRoom(*standing, Plot::Use::Free, grove.near / 2)) {
        Put(*standing);
    }
}

void Furnisher::ForPlotsUnder(const Standing& standing, float inset, const std::function<void(Plot&)>& visit) {
    glm::vec2 middle = OnMap(standing.ToWorld(standing.prop->bounds.Center()));
    // The area is never narrower than one plot, however thin the prop or large the inset.
    glm::vec2 half = glm::max(standing.HalfSize() - inset, kPlotSize / 2);
    glm::vec2 right(std::cos(glm::radians(standing.heading)), -std::sin(glm::radians(standing.heading)));
    // Visits the upright square around the turned rectangle, then keeps the plots that lie within
    // it along both of the prop's own axes.
    m_plots.ForEach(middle - glm::length(half), middle + glm::length(half), [&](Plot& plot, glm::vec2 at) {
        glm::vec2 way = at - middle;
        if (std::abs(glm::dot(way, right)) <= half.x && std::abs(way.y * right.x - way.x * right.y) <= half.y) {
            visit(plot);
        }
    });
}

bool Furnisher::HasRoom(const Standing& standing, Plot::Use mostUsed, float leastGap) {
    bool isFree = true;
    // The inset of one metre lets neighbours overlap slightly at their edges. Put marks the full
    // area.
    ForPlotsUnder(standing, 1, [&](Plot& plot) { isFree &= plot.use <= mostUsed; });
    glm::vec2 half = standing.HalfSize();
    // For a small prop its position is enough. Larger ones could reach onto the road, into water
    // or over a slope, so nine points are checked.
    if (!isFree || std::max(half.x, half.y) < 2) {
        return isFree && m_course.NearestTo(OnMap(standing.position)).gap >= leastGap;
    }
    const Bounds& box = standing.prop->bounds;
    for (int i = 0; i < 9; ++i) {  // its corners, the middles of its sides, and its centre
        // Half the size is already scaled and ToWorld scales again, hence the division.
        glm::vec2 at = OnMap(standing.ToWorld(box.Center() + glm::vec3(half.x * static_cast<float>(i % 3 - 1), 0,
                                                                       half.y * static_cast<float>(i / 3 - 1)) /
                                                                 standing.scale));
        Ground::Footing footing = m_ground.At(at);
        if (m_course.NearestTo(at).gap < leastGap || footing.depth > 0 ||
            std::abs(footing.height - standing.position.y) > kFoundations) {
            return false;
        }
    }
    return true;
}

void Furnisher::Put(const Standing& standing) {
    const Prop& prop = *standing.prop;
    bool isFar = m_course.NearestTo(OnMap(standing.position)).gap > kFarFrom;
    glm::mat3 turn = glm::mat3_cast(glm::angleAxis(glm::radians(standing.heading), glm::vec3(0, 1, 0)));
    m_builder.Add(prop, {[&](glm::vec3 own) { return standing.position + turn * (own * standing.scale); },
                         standing.heading, standing.paint, isFar});

    float height = prop.bounds.max.y * standing.scale.y;
    glm::vec2 half = standing.HalfSize();
    // Low or thin props only clear the land. A post 0.8 metres wide isn't solid, as its half size
    // of 0.4 is below the limit.
    bool isSolid = height > 1.2f && std::min(half.x, half.y) > 0.45f;
    ForPlotsUnder(standing, 0, [&](Plot& plot) {
        // Marks are only ever raised, so a bush below a tower doesn't undo what the tower has
        // taken.
        plot.use = std::max(plot.use, isSolid ? Plot::Use::BuiltOn : Plot::Use::Cleared);
        plot.top = isSolid ? std::max(plot.top, standing.position.y + height) : plot.top;
    });
    if (isSolid && !isFar && !prop.vertices.empty()) {
        // The first column of the turn is the prop's own x axis, to which half.x belongs.
        m_lamplight.AddGloom(OnMap(standing.ToWorld(prop.bounds.Center())), OnMap(turn[0]), half, 0.42f);
    }
}

}  // namespace gridlane
