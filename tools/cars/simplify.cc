// Simplifies one half of a mesh: again and again, the edge whose loss changes the surface least shrinks to a point. What
// a point may cost is the sum of its squared distances to the planes of all triangles that it stands for.
//
// cut.py compiles this file by itself; it is no part of the game.
#include <algorithm>
#include <array>
#include <cmath>
#include <queue>
#include <utility>
#include <vector>

namespace {

using Vec = std::array<double, 3>;
using Triangle = std::array<int, 3>;

Vec operator-(Vec a, Vec b) { return {a[0] - b[0], a[1] - b[1], a[2] - b[2]}; }
Vec Cross(Vec a, Vec b) {
    return {a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]};
}
double Dot(Vec a, Vec b) { return a[0] * b[0] + a[1] * b[1] + a[2] * b[2]; }

/// The sum of squared distances to planes, as a function of a point.
struct Planes {
    // A plane with normal (x, y, z) and offset w has the squared distance (x*px + y*py + z*pz +
    // w)² from a point p. Multiplied out, that needs just these ten products, so the sum for many
    // planes takes no more room than one. For the plane z = 2, zz is 1, zw is -2 and ww is 4; a
    // point at z = 5 gives 25 - 20 + 4 = 9, which is 3².
    double xx = 0, xy = 0, xz = 0, xw = 0, yy = 0, yz = 0, yw = 0, zz = 0, zw = 0, ww = 0;

    // The normal must have length 1, or At wouldn't give squared distances.
    void Add(Vec n, double d, double weight) {
        auto [x, y, z] = n;
        xx += weight * x * x, xy += weight * x * y, xz += weight * x * z, xw += weight * x * d;
        yy += weight * y * y, yz += weight * y * z, yw += weight * y * d;
        zz += weight * z * z, zw += weight * z * d, ww += weight * d * d;
    }
    void Add(const Planes& o) {
        xx += o.xx, xy += o.xy, xz += o.xz, xw += o.xw, yy += o.yy;
        yz += o.yz, yw += o.yw, zz += o.zz, zw += o.zw, ww += o.ww;
    }
    double At(Vec p) const {
        auto [x, y, z] = p;
        return xx * x * x + yy * y * y + zz * z * z +
               2 * (xy * x * y + xz * x * z + yz * y * z + xw * x + yw * y + zw * z) + ww;
    }
    /// Where the sum is least. Returns false when that isn't one point.
    bool FindLeast(Vec& p) const {
        // At the least point the slope is zero in each direction. That gives three linear
        // equations, solved here by Cramer's rule with volume as the determinant.
        Vec a{xx, xy, xz}, b{xy, yy, yz}, c{xz, yz, zz}, right{-xw, -yw, -zw};
        Vec bc = Cross(b, c), ca = Cross(c, a), ab = Cross(a, b);
        double volume = Dot(a, bc), size = xx + yy + zz;
        // The determinant grows with the cube of the weights, and so does this limit, which makes
        // the test independent of triangle size. It fails for flat or evenly creased surroundings,
        // where a whole plane or line of points is equally good.
        if (std::abs(volume) < 1e-4 * size * size * size) {
            return false;
        }
        for (int i = 0; i < 3; ++i) {
            p[i] = (bc[i] * right[0] + ca[i] * right[1] + ab[i] * right[2]) / volume;
        }
        return true;
    }
};

struct Edge {
    double cost;
    int a, b;
    int age;  // that of both points, when the cost was worked out
    Vec to;
    // Turned round because a priority_queue keeps the greatest on top, and the cheapest edge must
    // come first.
    bool operator<(const Edge& other) const { return cost > other.cost; }
};

class Simplifier {
public:
    Simplifier(const double* places, int pointCount, const int* corners, int triangleCount)
        : m_points(pointCount), m_planes(pointCount), m_around(pointCount), m_age(pointCount), m_inMiddle(pointCount),
          m_triangles(triangleCount), m_isGone(triangleCount), m_left(triangleCount) {
        for (int i = 0; i < pointCount; ++i) {
            m_points[i] = {places[3 * i], places[3 * i + 1], places[3 * i + 2]};
            // Only a z of exactly 0 counts as lying on the middle plane.
            m_inMiddle[i] = m_points[i][2] == 0;
            if (m_inMiddle[i]) {
                // Draws the least point towards the middle, so that Consider shifts it less when
                // it sets z to 0.
                m_planes[i].Add({0, 0, 1}, 0, 0.1);
            }
        }
        for (int i = 0; i < triangleCount; ++i) {
            m_triangles[i] = {corners[3 * i], corners[3 * i + 1], corners[3 * i + 2]};
            AddPlane(i);
        }
        // Waits until all planes are added, since Consider sums those of both ends. Two triangles
        // with the same winding meet their common edge in opposite directions, so a < b takes it
        // once. A rim edge in the middle has one triangle and may run either way, so it's taken
        // regardless.
        for (const Triangle& t : m_triangles) {
            for (int i = 0; i < 3; ++i) {
                int a = t[i], b = t[(i + 1) % 3];
                if (a < b || (m_inMiddle[a] && m_inMiddle[b])) {
                    Consider(a, b);
                }
            }
        }
    }

    void Run(int wanted) {
        while (m_left > wanted && !m_edges.empty()) {
            Edge edge = m_edges.top();
            m_edges.pop();
            // Outdated entries stay in the queue and are dropped here. Ages of living points only
            // grow, so an equal sum means that neither has moved. The test for gone points is
            // needed because -1 + 4 would pass for 2 + 1.
            bool isCurrent = m_age[edge.a] >= 0 && m_age[edge.b] >= 0 && m_age[edge.a] + m_age[edge.b] == edge.age;
            // A refused edge is lost until a shrink at one of its ends considers it again, so the
            // queue can run dry before the wanted count is reached.
            if (isCurrent && MayShrink(edge)) {
                Shrink(edge);
            }
        }
    }

    int Write(double* places, int* corners) const {
        // Points that are gone are written too, because the corners still use the old numbering.
        for (size_t i = 0; i < m_points.size(); ++i) {
            std::copy(m_points[i].begin(), m_points[i].end(), places + 3 * i);
        }
        int count = 0;
        for (size_t i = 0; i < m_triangles.size(); ++i) {
            if (!m_isGone[i]) {
                std::copy(m_triangles[i].begin(), m_triangles[i].end(), corners + 3 * count++);
            }
        }
        return count;
    }

private:
    Vec NormalOf(const Triangle& t) const { return Cross(m_points[t[1]] - m_points[t[0]], m_points[t[2]] - m_points[t[0]]); }

    void AddPlane(int triangle) {
        Vec n = NormalOf(m_triangles[triangle]);
        double size = std::sqrt(Dot(n, n));
        for (int corner : m_triangles[triangle]) {
            m_around[corner].push_back(triangle);
            // The normal's length is twice the triangle's area and serves as the weight, so large
            // triangles count for more. One without area has no direction and adds no plane.
            if (size > 1e-14) {
                m_planes[corner].Add({n[0] / size, n[1] / size, n[2] / size},
                                     -Dot(n, m_points[m_triangles[triangle][0]]) / size, size);
            }
        }
    }

    void Consider(int a, int b) {
        Planes both = m_planes[a];
        both.Add(m_planes[b]);
        Vec apart = m_points[a] - m_points[b], middle, best;
        for (int i = 0; i < 3; ++i) {
            middle[i] = (m_points[a][i] + m_points[b][i]) / 2;
        }
        // The least point can lie far off when the planes are nearly parallel. Beyond about 1.41
        // edge lengths from the middle it's rejected, and the cheapest of the middle and the two
        // ends is taken instead.
        if (!both.FindLeast(best) || Dot(best - middle, best - middle) > 2 * Dot(apart, apart)) {
            best = middle;
            for (Vec p : {m_points[a], m_points[b]}) {
                best = both.At(p) < both.At(best) ? p : best;
            }
        }
        if (m_inMiddle[a] || m_inMiddle[b]) {
            best[2] = 0;  // the other half begins there
        }
        // The tiny share of the squared length decides between edges that cost nothing, as on flat
        // parts: the shorter goes first.
        m_edges.push({both.At(best) + 1e-9 * Dot(apart, apart), a, b, m_age[a] + m_age[b], best});
    }

    const std::vector<int>& NeighboursOf(int point, std::vector<int>& found) const {
        found.clear();
        for (int t : m_around[point]) {
            if (!m_isGone[t]) {
                found.insert(found.end(), m_triangles[t].begin(), m_triangles[t].end());
            }
        }
        // MayShrink relies on this order for its binary search.
        std::ranges::sort(found);
        found.erase(std::unique(found.begin(), found.end()), found.end());
        std::erase(found, point);
        return found;
    }

    /// Refuses edges whose loss would fold the surface or join parts of it that don't belong together.
    bool MayShrink(const Edge& edge) {
        int shrinking = 0;
        for (int moved : {edge.a, edge.b}) {
            for (int t : m_around[moved]) {
                const Triangle& triangle = m_triangles[t];
                if (m_isGone[t]) {
                    continue;
                }
                if (std::ranges::count(triangle, edge.a) && std::ranges::count(triangle, edge.b)) {
                    // Such triangles vanish with the edge. They turn up at both ends, so only
                    // those seen from a are counted.
                    shrinking += moved == edge.a;
                    continue;
                }
                // Moves the point just long enough to work out the new normal.
                Vec before = NormalOf(triangle), old = std::exchange(m_points[moved], edge.to), after = NormalOf(triangle);
                m_points[moved] = old;
                // Refuses a triangle that would turn by more than about 78 degrees, whose cosine
                // is 0.2, or lose its area. Those that had none before don't matter.
                if (Dot(before, before) > 1e-18 &&
                    Dot(before, after) <= 0.2 * std::sqrt(Dot(before, before) * Dot(after, after))) {
                    return false;
                }
            }
        }
        NeighboursOf(edge.a, m_ofA);
        NeighboursOf(edge.b, m_ofB);
        // Each vanishing triangle accounts for one common neighbour. An inner edge has two of
        // each; a third common neighbour would mean that the shrink pinches separate parts of the
        // surface together.
        auto shared = std::ranges::count_if(m_ofA, [&](int n) { return std::ranges::binary_search(m_ofB, n); });
        // An edge with two triangles whose ends are both in the middle runs through the inside of
        // the half, and its loss would join two places on the rim.
        bool isAcross = shrinking == 2 && m_inMiddle[edge.a] && m_inMiddle[edge.b];
        return shrinking > 0 && shared == shrinking && !isAcross;
    }

    // Point a lives on in the new place and takes over the planes and remaining triangles of b.
    void Shrink(const Edge& edge) {
        auto [cost, a, b, age, to] = edge;
        m_points[a] = to;
        m_inMiddle[a] = m_inMiddle[a] || m_inMiddle[b];
        m_planes[a].Add(m_planes[b]);
        for (int t : m_around[b]) {
            if (!m_isGone[t] && std::ranges::count(m_triangles[t], a)) {
                m_isGone[t] = true;
                --m_left;
            } else if (!m_isGone[t]) {
                std::ranges::replace(m_triangles[t], b, a);
                m_around[a].push_back(t);
            }
        }
        std::erase_if(m_around[a], [&](int t) { return m_isGone[t]; });
        m_around[b] = {};
        m_age[b] = -1;
        // Must come before Consider, which stamps the new entries with this age and thereby
        // outdates the old ones.
        ++m_age[a];
        for (int neighbour : NeighboursOf(a, m_ofA)) {
            Consider(a, neighbour);
        }
    }

    std::vector<Vec> m_points;
    std::vector<Planes> m_planes;
    std::vector<std::vector<int>> m_around;  // the triangles at each point
    std::vector<int> m_age;                  // how often the point has moved; -1 when it is gone
    std::vector<bool> m_inMiddle;            // on the plane where the halves meet
    std::vector<Triangle> m_triangles;
    std::vector<bool> m_isGone;
    int m_left;
    std::priority_queue<Edge> m_edges;
    std::vector<int> m_ofA, m_ofB;
};

}  // namespace

/// Changes the mesh in place, and returns how many triangles are left.
extern "C" int simplify(double* places, int pointCount, int* corners, int triangleCount, int wanted) {
    // The constructor copies both arrays, so Write can overwrite them.
    Simplifier simplifier(places, pointCount, corners, triangleCount);
    simplifier.Run(wanted);
    return simplifier.Write(places, corners);
}
