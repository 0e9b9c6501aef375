/*
 * Simplifies a mesh by merging corners step by step, cheapest first, and notes the triangles left
 * at set shares. Corners at one position form a place, and a collapse moves all corners of one
 * place onto corners of another. Each corner carries a form, a quadratic error over position,
 * colour and normal, which grows as others merge into it. Parts are added first, then places,
 * forms and rims are prepared, and only then is the queue worked off. The lists share their
 * numbering, so entries are emptied, not removed. An instance serves a single mesh.
 */
namespace Modeller;

/// <summary>
/// Finds coarser forms of a mesh for those who see it from afar. They use the same corners, so that a level of detail is
/// only another list of triangles. Edges collapse in the order in which form, colour and shading lose least.
/// </summary>
public sealed class Coarsening
{
    /// <summary>The parts of the triangles that the levels keep.</summary>
    private static readonly float[] Shares = [0.45f, 0.2f, 0.08f];

    /// <summary>Place, colour and normal.</summary>
    private const int Sides = 9;
    /// <summary>
    /// Below this a mesh gets no levels. It also keeps the average in Prepare from running on an
    /// empty list, which would throw.
    /// </summary>
    private const int FewestTriangles = 40;

    /// <summary>How much a full change of colour or normal weighs against a shift by the length of an edge.</summary>
    private const float ColorWeight = 3, NormalWeight = 0.6f, PullWeight = 0.5f;

    /// <summary>
    /// The corners of all parts in one run. Triangles refer to them by their number here, not by
    /// their index within the part.
    /// </summary>
    private readonly List<Vertex> vertices = [];
    /// <summary>
    /// Three corner numbers each, or an empty array once the triangle is gone.
    /// </summary>
    private readonly List<int[]> triangles = [];
    /// <summary>
    /// The part of each triangle, under the same number as in the list of triangles.
    /// </summary>
    private readonly List<int> parts = [];
    /// <summary>
    /// For each place, the numbers of the triangles that still touch it.
    /// </summary>
    private readonly List<List<int>> around = [];
    /// <summary>
    /// Counts the joins at each place. It only rises, so a queued collapse with a smaller sum is
    /// known to be out of date.
    /// </summary>
    private readonly List<int> changes = [];
    /// <summary>
    /// These places may take in others but never move themselves.
    /// </summary>
    private readonly HashSet<int> fixedPlaces = [];
    /// <summary>
    /// Outdated entries stay in and are passed over when their turn comes, as they can't be cheaply
    /// found and removed.
    /// </summary>
    private readonly PriorityQueue<(int From, int To, int Changes), double> queue = new();
    /// <summary>
    /// Mean length of the triangles' first edges; it turns colour and normal into lengths that can
    /// be added to distances.
    /// </summary>
    private float edge;

    /// <param name="Error">How far it lies off, in metres.</param>
    /// <param name="Indices">For each part of the mesh.</param>
    public sealed record Level(float Error, ushort[][] Indices);

    /// <param name="keepsRim">Others join its open edges, and no gap may show.</param>
    public static IReadOnlyList<Level> Of(IReadOnlyList<Welded> parts, bool keepsRim)
    {
        var work = new Coarsening();
        foreach (var part in parts)
            work.Add(part);
        if (work.triangles.Count < FewestTriangles)
            return [];

        work.Prepare(keepsRim);
        return work.Collapse(parts.Count);
    }

    private void Add(Welded mesh)
    {
        // The part is one more than that of the last corner, so it matches the mesh's position in
        // the list as long as each mesh has corners.
        var (first, part) = (vertices.Count, vertices.Count == 0 ? 0 : vertices[^1].Part + 1);
        for (var i = 0; i < mesh.Corners.Count; i++)
            vertices.Add(new(mesh.Corners[i], mesh.Normals[i], part, i));
        foreach (var triangle in mesh.Indices.Chunk(3))
        {
            // After a mesh of 10 corners, index 2 of the next becomes 12.
            triangles.Add(Array.ConvertAll(triangle, index => first + index));
            parts.Add(part);
        }
    }

    private void Prepare(bool keepsRim)
    {
        // Corners split by colour, normal or part must move together, or the surface would tear.
        // Rounding to 1/2000 joins those that fall in the same half millimetre: 1.0001 gives 2000,
        // 1.0004 gives 2001.
        var places = new Dictionary<(int, int, int), int>();
        foreach (var vertex in vertices)
        {
            var place = vertex.Corner.Position * 2000;
            var key = ((int)MathF.Round(place.X), (int)MathF.Round(place.Y), (int)MathF.Round(place.Z));
            if (!places.TryGetValue(key, out var number))
            {
                places.Add(key, number = places.Count);
                around.Add([]);
                changes.Add(0);
            }
            vertex.Place = number;
        }

        // Must come before any form is made, since Measure needs the edge and forms need the
        // measured points.
        edge = triangles.Average(triangle => Vector3.Distance(At(triangle[0]), At(triangle[1])));
        foreach (var vertex in vertices)
            vertex.Measure(edge);
        // Slivers whose corners share a place go at once.
        foreach (var number in Enumerable.Range(0, triangles.Count).Where(number => triangles[number].DistinctBy(PlaceOf).Count() < 3))
            triangles[number] = [];
        foreach (var (number, triangle) in triangles.Index())
        {
            if (triangle.Length == 0)
                continue;

            // The cross product is twice the triangle's area, hence the half. Large triangles so
            // weigh more than small ones.
            var form = Form.Of(vertices[triangle[0]].Point, vertices[triangle[1]].Point, vertices[triangle[2]].Point, NormalOf(triangle).Length() / 2);
            foreach (var corner in triangle)
            {
                vertices[corner].Form.Add(form);
                around[vertices[corner].Place].Add(number);
            }
        }
        // Before the first offers, because the walls raise their costs and fixed places are left
        // out of the queue.
        KeepRims(keepsRim);
        for (var place = 0; place < around.Count; place++)
            Offer(place);
    }

    /// <summary>The outline of what is open, or of cloth with two sides, must not shrink.</summary>
    private void KeepRims(bool isFixed)
    {
        // Keyed by direction. Neighbours with the same winding run along a shared edge in opposite
        // ways, so an edge is open when its reverse is missing.
        var edges = new Dictionary<(int, int), Vector3>();
        foreach (var triangle in triangles)
        {
            for (var i = 0; i < triangle.Length; i++)
                edges[(PlaceOf(triangle[i]), PlaceOf(triangle[(i + 1) % 3]))] = Vector3.Normalize(NormalOf(triangle));
        }
        foreach (var triangle in triangles)
        {
            for (var i = 0; i < triangle.Length; i++)
            {
                var (from, to, normal) = (triangle[i], triangle[(i + 1) % 3], Vector3.Normalize(NormalOf(triangle)));
                var isOpen = !edges.TryGetValue((PlaceOf(to), PlaceOf(from)), out var other);
                // Flat neighbours give 1 and a right-angled crease 0, and both are passed over.
                // Only triangles nearly back to back, as on cloth with two sides, go on to get a
                // wall.
                if (!isOpen && Vector3.Dot(normal, other) > -0.95f)
                    continue;

                if (isOpen && isFixed)
                {
                    fixedPlaces.Add(PlaceOf(from));
                    fixedPlaces.Add(PlaceOf(to));
                }
                var way = At(to) - At(from);
                // A plane through the edge, upright on the triangle: sliding along the rim is
                // free, leaving it costs. An edge of 0.2 weighs 0.04, so a shift of 0.1 off it
                // adds 0.0004.
                var wall = Form.OfPlane(At(from), Vector3.Normalize(Vector3.Cross(way, normal)), way.LengthSquared());
                vertices[from].Form.Add(wall);
                vertices[to].Form.Add(wall);
            }
        }
    }

    private List<Level> Collapse(int partCount)
    {
        // The error is the greatest cost so far, so a coarser level never claims to be closer than
        // a finer one.
        var (levels, left, last, error) = (new List<Level>(), triangles.Count, triangles.Count, 0.0);
        foreach (var share in Shares)
        {
            while (left > triangles.Count * share && queue.TryDequeue(out var next, out var cost))
            {
                // The first test drops outdated entries cheaply before the costlier ones. A
                // collapse refused here comes back only if a later join offers its edge again.
                if (next.Changes != changes[next.From] + changes[next.To] || LosesPart(next.From, next.To) || Folds(next.From, next.To))
                    continue;

                error = Math.Max(error, cost);
                left -= Join(next.From, next.To);
            }
            // A level must drop at least a quarter of the triangles of the one before. After 450,
            // being stuck at 340 ends the work, as the limit is 337.5.
            if (left > last * 0.75f)
                break;

            last = left;
            levels.Add(new((float)Math.Round(error, 4), [.. Enumerable.Range(0, partCount).Select(IndicesOf)]));
        }
        return levels;
    }

    /// <summary>
    /// Turns corner numbers back into the part's own indices, which must fit 16 bits. Goals stay
    /// within a part, so its triangles never point into another; emptied triangles add nothing.
    /// </summary>
    private ushort[] IndicesOf(int part) =>
        [.. triangles.Index().Where(item => parts[item.Index] == part).SelectMany(item => item.Item).Select(corner => (ushort)vertices[corner].Index)];

    /// <summary>Queues the collapses of all edges at a place.</summary>
    private void Offer(int place)
    {
        foreach (var other in NeighboursOf(place))
        {
            Offer(place, other);
            Offer(other, place);
        }
    }

    /// <summary>
    /// The cost is a mean distance: losses are squared distances times weight, so their sum is
    /// divided by the weight and the root taken. Losses of 0.0002 and 0.0003 at weights 0.02 and
    /// 0.03 give 0.1.
    /// </summary>
    private void Offer(int from, int to)
    {
        if (fixedPlaces.Contains(from))
            return;

        var (sum, weight) = (0.0, 1e-12);
        foreach (var corner in CornersAt(from))
        {
            var (loss, goal) = GoalOf(corner, to);
            // One corner without a goal rules out the whole collapse, since all corners of the
            // place must move.
            if (goal < 0)
                return;

            sum += loss;
            weight += vertices[corner].Form.Weight;
        }
        // Rounding can bring the sum just below zero, where the root would be NaN. The sum of
        // changes marks the state in which this cost holds.
        queue.Enqueue((from, to, changes[from] + changes[to]), Math.Sqrt(Math.Max(sum, 0) / weight));
    }

    /// <summary>The corner at another place that is most like it; -1 when nothing of its part is there.</summary>
    private (double Loss, int Corner) GoalOf(int corner, int place)
    {
        var (least, goal, vertex) = (double.MaxValue, -1, vertices[corner]);
        foreach (var other in CornersAt(place))
        {
            var candidate = vertices[other];
            if (candidate.Part != vertex.Part || candidate.Corner.Dye != vertex.Corner.Dye)
                continue;

            // Corners led by other bones part when the figure moves, though they look close at
            // rest. With no bone in common, 0.1 apart counts as a further 0.05.
            var shift = Vector3.Distance(vertex.Corner.Position, candidate.Corner.Position) * PullWeight * Difference(vertex.Corner.Pull, candidate.Corner.Pull);
            var loss = vertex.Form.At(candidate.Point) + shift * shift * vertex.Form.Weight;
            if (loss < least)
                (least, goal) = (loss, other);
        }
        return (least, goal);
    }

    /// <returns>How many triangles went.</returns>
    private int Join(int from, int to)
    {
        // Settled before anything changes, because the search reads the very triangles and forms
        // that are altered below. Needs a goal for each corner, which LosesPart has checked.
        var goals = CornersAt(from).ToDictionary(static corner => corner, corner => GoalOf(corner, to).Corner);
        foreach (var (corner, goal) in goals)
            vertices[goal].Form.Add(vertices[corner].Form);

        var gone = 0;
        foreach (var number in around[from])
        {
            var triangle = triangles[number];
            if (Array.Exists(triangle, corner => PlaceOf(corner) == to))
            {
                foreach (var corner in triangle)
                {
                    // The list of the place being left is skipped, as the loop is running through
                    // it; it is cleared afterwards.
                    if (PlaceOf(corner) != from)
                        around[PlaceOf(corner)].Remove(number);
                }
                triangles[number] = [];
                gone++;
                continue;
            }
            // Only corners in the goals are swapped; the others fall back to themselves.
            triangles[number] = Array.ConvertAll(triangle, corner => goals.GetValueOrDefault(corner, corner));
            around[to].Add(number);
        }
        around[from].Clear();
        // Both counts rise before the new offers, so old entries for either place no longer match
        // and the new ones do.
        changes[from]++;
        changes[to]++;
        Offer(to);
        return gone;
    }

    /// <summary>What was at the goal when the collapse was queued may have gone with a neighbour.</summary>
    private bool LosesPart(int from, int to) => CornersAt(from).Any(corner => GoalOf(corner, to).Corner < 0);

    /// <summary>
    /// Tells whether a triangle that stays would turn too far, by about 70 degrees or more, if the
    /// place moved. Triangles that touch both places vanish and are not tested.
    /// </summary>
    private bool Folds(int from, int to) => around[from].Exists(number =>
    {
        var triangle = triangles[number];
        if (Array.Exists(triangle, corner => PlaceOf(corner) == to))
            return false;

        // Any corner at the place will do, as they lie within rounding of each other. LosesPart
        // runs first and makes sure there is one.
        var goal = vertices[CornersAt(to).First()].Corner.Position;
        var points = Array.ConvertAll(triangle, corner => PlaceOf(corner) == from ? goal : At(corner));
        var (before, after) = (NormalOf(triangle), Vector3.Cross(points[1] - points[0], points[2] - points[0]));
        // Written as a negation so that a triangle flattened to no area, or a NaN, is refused too.
        return !(Vector3.Dot(before, after) > 0.35f * before.Length() * after.Length());
    });

    private HashSet<int> NeighboursOf(int place) => [.. around[place].SelectMany(number => triangles[number]).Select(PlaceOf).Where(other => other != place)];

    /// <summary>
    /// Read from the triangles as they are at the moment of looping, so the result must be stored
    /// before they change.
    /// </summary>
    private IEnumerable<int> CornersAt(int place) => around[place].SelectMany(number => triangles[number]).Where(corner => PlaceOf(corner) == place).Distinct();

    private int PlaceOf(int corner) => vertices[corner].Place;

    private Vector3 At(int corner) => vertices[corner].Corner.Position;

    private Vector3 NormalOf(int[] triangle) => Vector3.Cross(At(triangle[1]) - At(triangle[0]), At(triangle[2]) - At(triangle[0]));

    /// <summary>From 0 for corners that follow the same bones to 1 for those that share none.</summary>
    private static float Difference(Pull one, Pull other)
    {
        // The second bone is left out when it equals the first, or it would count twice. Shares of
        // 0.7 and 0.3 against a corner wholly on the first bone give 0.3.
        return 1 - Common(one.Bone) - (one.Other == one.Bone ? 0 : Common(one.Other));

        float Common(int bone) => MathF.Min(ShareOf(one, bone), ShareOf(other, bone));

        static float ShareOf(Pull pull, int bone) => (pull.Bone == bone ? 1 - pull.Share : 0) + (pull.Other == bone ? pull.Share : 0);
    }

    /// <summary>
    /// A corner with its own form. Place and Point are unset until Prepare fills them in.
    /// </summary>
    private sealed class Vertex(Corner corner, Vector3 normal, int part, int index)
    {
        public Corner Corner => corner;
        public int Part => part;
        public int Index => index;
        public int Place { get; set; }
        public double[] Point { get; private set; } = [];
        public Form Form { get; } = new();

        public void Measure(float edge)
        {
            // With an edge of 0.1, a change of 1 in a colour channel counts as 0.3 and one in the
            // normal as 0.06.
            var (place, color, front) = (corner.Position, new Vector3(corner.Color.R, corner.Color.G, corner.Color.B) * edge * ColorWeight, normal * edge * NormalWeight);
            Point = [place.X, place.Y, place.Z, color.X, color.Y, color.Z, front.X, front.Y, front.Z];
        }
    }

    /// <summary>The surface that a corner once was a part of: tells the square of a point's distance from it, times its area.</summary>
    private sealed class Form
    {
        /// <summary>
        /// With lines and rest, the terms of a quadratic: the point times squares times the point,
        /// plus twice lines times the point, plus rest.
        /// </summary>
        private readonly double[] squares = new double[Sides * Sides];
        private readonly double[] lines = new double[Sides];
        private double rest;

        public double Weight { get; private set; }

        /// <summary>
        /// Spans the triangle's plane in nine dimensions by two directions at right angles. The
        /// squared distance is that from corner a, less what goes along either direction.
        /// </summary>
        public static Form Of(double[] a, double[] b, double[] c, double area)
        {
            var first = Unit(b, a, []);
            var second = Unit(c, a, first);
            var (form, along, aside) = (new Form { Weight = area }, Dot(a, first), Dot(a, second));
            for (var i = 0; i < Sides; i++)
            {
                for (var j = 0; j < Sides; j++)
                    form.squares[i * Sides + j] = area * ((i == j ? 1 : 0) - first[i] * first[j] - second[i] * second[j]);
                form.lines[i] = area * (along * first[i] + aside * second[i] - a[i]);
            }
            form.rest = area * (Dot(a, a) - along * along - aside * aside);
            return form;
        }

        /// <summary>Only the place counts.</summary>
        public static Form OfPlane(Vector3 point, Vector3 normal, double weight)
        {
            // Fills only the first three sides, so colour and normal cost nothing here.
            var (form, away) = (new Form { Weight = weight }, (double)Vector3.Dot(point, normal));
            for (var i = 0; i < 3; i++)
            {
                for (var j = 0; j < 3; j++)
                    form.squares[i * Sides + j] = weight * normal[i] * normal[j];
                form.lines[i] = -weight * away * normal[i];
            }
            form.rest = weight * away * away;
            return form;
        }

        /// <summary>
        /// Adding the terms adds the errors, so one form of fixed size stands for all surfaces
        /// merged into it.
        /// </summary>
        public void Add(Form other)
        {
            for (var i = 0; i < squares.Length; i++)
                squares[i] += other.squares[i];
            for (var i = 0; i < Sides; i++)
                lines[i] += other.lines[i];
            rest += other.rest;
            Weight += other.Weight;
        }

        public double At(double[] point)
        {
            var sum = rest;
            for (var i = 0; i < Sides; i++)
                sum += point[i] * (Dot(squares.AsSpan(i * Sides, Sides), point) + 2 * lines[i]);
            return sum;
        }

        /// <summary>The direction from one point to another, without what goes along a given one.</summary>
        private static double[] Unit(double[] to, double[] from, double[] across)
        {
            var way = new double[Sides];
            for (var i = 0; i < Sides; i++)
                way[i] = to[i] - from[i];
            // Taking out the part along the first direction sets the second at right angles to it,
            // which the formula in Of relies on.
            if (across.Length > 0)
            {
                var along = Dot(way, across);
                for (var i = 0; i < Sides; i++)
                    way[i] -= along * across[i];
            }
            var length = Math.Sqrt(Dot(way, way));
            // A direction of almost no length is left as it is, to avoid dividing by zero; it then
            // takes next to nothing off the distance.
            return length > 1e-12 ? Array.ConvertAll(way, side => side / length) : way;
        }

        private static double Dot(ReadOnlySpan<double> one, ReadOnlySpan<double> other)
        {
            var sum = 0.0;
            for (var i = 0; i < Sides; i++)
                sum += one[i] * other[i];
            return sum;
        }
    }
}
