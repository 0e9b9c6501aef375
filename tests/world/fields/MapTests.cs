/*
 * Checks the content of the field and town maps: whether the places named in the tables can be
 * reached in the scenes, and whether portals, areas and zones refer to rows that exist. Tests that
 * need a scene open it with OpenMap or OpenScene and then ask Navigation, Physics and Loaded,
 * which are static and know nothing of the map before that. The others read only tables or model
 * data. Faults in the long searches are gathered and reported together at the end.
 */
using System.Numerics;
using Brask.DataTypes;
using Engine;
using DataType = MapObjectData.DataType;

namespace Tests;

public class MapTests : ContentTest
{
    private static readonly string Tables = Path.Combine(Assets.FindContentFolder(), "table");
    /// <summary>
    /// The keys are also the cases of the theories, so a new field or town in the table is tested
    /// without a change here. Two rows with the same SceneID would throw.
    /// </summary>
    private static readonly Dictionary<int, SceneData> Maps = TableSources.Read<SceneData>(Tables, "TBL_MAP")
        .Where(map => map.Type is SceneData.SceneType.Field or SceneData.SceneType.Town).ToDictionary(map => map.SceneID);

    private static readonly Vector3[] Sides = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ];

    public static TheoryData<int> All => [.. Maps.Keys];

    [Theory]
    [MemberData(nameof(All))]
    public void Every_place_is_on_the_navigation_mesh_and_can_be_walked_to(int map)
    {
        using var host = OpenMap(map);

        var (objects, areas) = (Read<MapObjectData>(map, "_Obj"), Read<AreaData>(map, "_Area"));
        // The start position with the lowest ID is where the ways begin. A map without any start
        // position fails here.
        var start = objects.Where(row => row.MapObjectType == DataType.StartPos).MinBy(row => row.ID)!.Position;
        // Point_A and Point_B are the low and the high corner of the map's picture.
        var (low, high) = (Loaded.Object("Point_A")!.Position, Loaded.Object("Point_B")!.Position);
        var path = new NavigationPath();
        Assert.All([.. objects.Select(row => row.Position), .. Read<ZoneData>(map, "_Zone").Select(zone => zone.Position)], (Vector3 place) =>
        {
            // The mesh's height replaces the place's own before the distance is taken, so the 5
            // centimetres apply only sideways: a place 0.4 above the mesh passes, one 0.1 beside
            // it does not.
            Assert.True(Navigation.FindNearest(place, 0.7f, -1, out var onMesh) && Vector3.Distance(place with { Y = onMesh.Y }, onMesh) < 0.05f, "Not on the mesh");
            // One path object serves all places. A way that ends short of its goal is not Complete
            // and fails.
            Navigation.FindPath(start, place, -1, path);
            Assert.Equal(PathStatus.Complete, path.Status);
            Assert.True(place.X > low.X && place.X < high.X && place.Z > low.Z && place.Z < high.Z, "Not on the map's picture");
        });

        // Beside what is there to be gathered or used nobody's talk takes the place of its button.
        var people = objects.Where(row => row.MapObjectType == DataType.NPC).ToList();
        Assert.All(objects.Where(row => row.MapObjectType is DataType.Harvest or DataType.InteractableObject),
            thing => Assert.DoesNotContain(people, npc => Vector3.Distance(npc.Position, thing.Position) < 6));

        // The hills around keep people on the picture.
        foreach (var edge in (Vector3[])[low with { X = 0 }, high with { X = 0 }, low with { Z = 0 }, high with { Z = 0 }])
            Assert.False(Navigation.FindNearest(OnGround(edge), 1, -1, out _), $"{edge} can be walked on");

        // On a slope trees and rocks are in the ground also on their lower side.
        var models = new List<ModelVisual>();
        Loaded.All(models);
        foreach (var woods in models.Where(static visual => visual.Owner.Name == "Woods").Select(static visual => visual.Model!))
        {
            Assert.All(woods.Parts.Where(static part => part.Name.StartsWith("Plant", StringComparison.Ordinal)), plant =>
            {
                // The lowest point comes from the bounds: a root at height 4 with scale 2, centre
                // 1 and extent 1.5 gives 4 + (1 - 1.5) * 2 = 3. This holds for roots that are
                // turned only about the vertical.
                var (root, shape) = (woods.Skeleton.Bones[plant.Bone].Rest, plant.Mesh.Bounds);
                var bottom = root.Position.Y + (shape.Center.Y - shape.Extents.Y) * root.Scale.Y;
                // The ground is probed 0.3 to each of four sides, and the bottom must be below all
                // four heights. The -99 is only there because a range needs a lower end.
                Assert.All(Sides, side => Assert.InRange(bottom, -99, OnGround(root.Position + side * 0.3f).Y));
            });
        }

        Assert.Equal("Main Camera", Camera.Main!.Owner.Parent!.Name);
        // A missing group or collider throws here and fails the map too.
        Assert.All(areas, area => Assert.True(Loaded.Object("AreaColliders")!.FindPath(area.ColliderGroupName)!.Get<Collider>()!.IsTrigger));
        Assert.Empty(Logged);
    }

    [Theory]
    [MemberData(nameof(All))]
    public void Who_is_sent_from_anywhere_to_anywhere_arrives(int map)
    {
        const int Walks = 1500;
        using var host = OpenMap(map);

        var start = Read<MapObjectData>(map, "_Obj").Where(row => row.MapObjectType == DataType.StartPos).MinBy(row => row.ID)!.Position;
        // The map's number seeds the random places, so a failed run can be repeated with the same
        // ways.
        var (low, high, random) = (Loaded.Object("Point_A")!.Position, Loaded.Object("Point_B")!.Position, new Random(map));
        var walkers = Enumerable.Range(0, Walks).Select(_ =>
        {
            var (from, walker) = (Draw(), new SceneObject("Walker"));
            // The position is set before the agent is added and sent off, so the way starts from
            // the drawn place.
            walker.Position = from;
            var agent = walker.Add<NavigationAgent>();
            (agent.Radius, agent.Speed, agent.Areas) = (0, 6, (int)NavigationAreas.DefaultAreaMask);
            agent.GoTo(Draw());
            return (From: from, Agent: agent);
        }).ToList();
        // This ends when nobody walks any more, or after 120 seconds of game time. Who has stopped
        // more than 0.5 from his destination counts as stuck, and so does who is still on his way.
        for (var seconds = 0f; seconds < 120 && walkers.Exists(static walker => walker.Agent.IsWalking); seconds += 1 / 30f)
            host.Step(1 / 30f);
        var stuck = walkers.FindAll(static walker => Vector3.Distance(walker.Agent.Position, walker.Agent.Destination) > 0.5f)
            .ConvertAll(static walker => $"{walker.From} to {walker.Agent.Destination}: {walker.Agent.Position}");
        Assert.True(stuck.Count == 0, string.Join('\n', stuck));

        Vector3 Draw()
        {
            // Places are drawn until one has walkable mesh within 0.7 of its ground. On a map with
            // no such mesh this would not end. The start's height is used only where the ray finds
            // no ground.
            while (true)
            {
                var place = new Vector3(float.Lerp(low.X, high.X, random.NextSingle()), start.Y, float.Lerp(low.Z, high.Z, random.NextSingle()));
                if (Navigation.FindNearest(OnGround(place), 0.7f, (int)NavigationAreas.DefaultAreaMask, out var onMesh))
                    return onMesh;
            }
        }
    }

    /// <summary>In the same plane they would flicker through each other whenever the camera moves.</summary>
    [Theory]
    [InlineData("Town_Hollin/Around")]
    [InlineData("Town_Tarsk/Around")]
    [InlineData("Depth_Thorns/Ground")]
    public void Paving_stones_lie_above_or_below_each_other(string model)
    {
        // Model data can be read without a host or a scene, so only the assets are opened.
        Assets.Open(Assets.FindContentFolder());
        var file = Assets.Load<ModelData>("maps/" + model)!;
        // Three indices in a row make one triangle, and Chunk relies on that order. Each corner is
        // moved and scaled by the resting place of its part's bone.
        var corners =
            from part in file.Parts
            where part.Name.StartsWith("Paving", StringComparison.Ordinal) || part.Name.StartsWith("Ground", StringComparison.Ordinal)
            let root = file.Skeleton.Bones[part.Bone].Rest
            from index in part.Mesh.Indices
            select root.Position + part.Mesh.Vertices[index].Position * root.Scale;
        var stones = corners.Chunk(3).ToList();
        Assert.NotEmpty(stones);
        Assert.All(stones, stone =>
        {
            // A triangle is at fault if its middle lies inside another one at nearly the same
            // height.
            var middle = (stone[0] + stone[1] + stone[2]) / 3;
            // Arrays are compared by reference, so a second stone with the very same corners still
            // counts as another. The height is taken from the first corner alone, which suits
            // level stones.
            Assert.DoesNotContain(stones, other => other != stone && MathF.Abs(other[0].Y - middle.Y) < 0.003f
                && Side(other[0], other[1]) > 0 && Side(other[1], other[2]) > 0 && Side(other[2], other[0]) > 0);

            // This is positive when the middle lies on the inner side of an edge. For the corners
            // (0, 0), (1, 0), (0, 1) in X and Z and a middle at (0.3, 0.3), the first edge gives 1
            // * 0.3 - 0 * 0.3 = 0.3. With the corners in reverse order the signs turn round.
            float Side(Vector3 from, Vector3 to) => (to.X - from.X) * (middle.Z - from.Z) - (to.Z - from.Z) * (middle.X - from.X);
        });
    }

    /// <summary>Nothing but the navigation mesh keeps people out of walls.</summary>
    [Fact]
    public void Nobody_walks_into_what_is_solid()
    {
        const float Head = 1.6f, Step = 0.5f;
        // The layers need their names before IndexOf can find one, and the mask is made before the
        // first scene is opened.
        GameLayers.Name();
        var (solid, met, faults) = (1 << Layers.IndexOf("Map_Object"), new Collider[1], new List<string>());
        foreach (var ways in Directory.GetFiles(Path.Combine(Assets.FindContentFolder(), "maps"), "Ways.nav", SearchOption.AllDirectories))
        {
            var scene = Path.GetFileName(Path.GetDirectoryName(ways)!);
            using var host = OpenScene(scene);
            // At most five faults are noted for each scene, so one bad scene does not fill the
            // report.
            var known = faults.Count;
            for (var x = -170f; x < 170; x += Step)
            {
                for (var z = -170f; z < 170 && faults.Count < known + 5; z += Step)
                {
                    // Where there is no ground the point stays at -99, far from any mesh.
                    // Elsewhere a small sphere at head height must not touch anything solid.
                    if (Navigation.FindNearest(OnGround(new(x, -99, z)), 0.1f, -1, out var place) && Physics.OverlapSphere(place + new Vector3(0, Head, 0), 0.1f, solid, met) > 0)
                        faults.Add($"{scene} {place} {met[0].Owner.Name}");
                }
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Theory]
    [MemberData(nameof(All))]
    public void Every_portal_has_its_way_back_and_an_arrival_point_beside_it(int map)
    {
        var objects = Read<MapObjectData>(map, "_Obj");
        Assert.NotEmpty(Portals(map));
        Assert.All(Portals(map), portal =>
        {
            // A dungeon is left by its exit button, and the battle menu leads to a lobby.
            if (Maps.ContainsKey(portal.ActionField) && Maps[map].SceneFileName != "Gate_Lobby")
                Assert.Contains(Portals(portal.ActionField), back => back.ActionField == map);
            // Single throws unless there is exactly one match. The portal's AgentID names the
            // gate's row, and the arrival point refers to that gate by its ObjectID.
            var gate = objects.Single(row => row.ID == portal.AgentID && row.MapObjectType == DataType.EventObject);
            var arrival = objects.Single(row => row.MapObjectType == DataType.StartPos && row.ObjectID == gate.ID);

            // Any nearer, and the camera behind the hero would be inside the gate.
            Assert.InRange(Vector3.Distance(gate.Position, arrival.Position), 11, 15);
        });
    }

    [Theory]
    [MemberData(nameof(All))]
    public void Every_realm_that_may_enter_has_a_camp_and_every_zone_an_area(int map)
    {
        var (objects, areas) = (Read<MapObjectData>(map, "_Obj"), Read<AreaData>(map, "_Area"));
        // NONE stands for no restriction, and then both realms need a camp with a start position.
        foreach (var realm in Maps[map].CanEnterRealm is var only and not E_REALM.NONE ? [only] : (E_REALM[])[E_REALM.TARSK, E_REALM.HOLLIN])
            Assert.Contains(areas, area => area.Type == AreaTypes.Camp && area.Realm == realm && area.StartPositionID > 0);
        // An area whose StartPositionID is 0 has no start position and is passed over.
        Assert.All(areas.Where(area => area.StartPositionID > 0), area => Assert.Contains(objects, row => row.ID == area.StartPositionID && row.MapObjectType == DataType.StartPos));
        Assert.All(Read<ZoneData>(map, "_Zone"), zone => Assert.Contains(areas, area => area.ID == zone.AreaID));
    }

    private static Host OpenMap(int map) => OpenScene(Maps[map].SceneFileName);

    private static Host OpenScene(string name)
    {
        // Layers and component classes are made known before the scene is loaded, as its objects
        // refer to them. The caller owns the host and has to dispose it.
        GameLayers.Name();
        ComponentClass.Register(typeof(GameLayers).Assembly);
        Assets.Open(Assets.FindContentFolder());
        var host = EngineHost.Start(new NoDisplay());
        // Loading goes on only while the host is stepped, and the short sleep leaves time to work
        // done on other threads.
        for (var load = Scenes.Load(name); !load.IsDone; Thread.Sleep(1))
            host.Step(Frame);
        return host;
    }

    /// <summary>
    /// The ray falls from height 100 to -100 and meets only the Map layer, so trees and houses do
    /// not count as ground. The height passed in matters only when nothing is hit, because then the
    /// place comes back unchanged.
    /// </summary>
    private static Vector3 OnGround(Vector3 place) =>
        Physics.CastRay(place with { Y = 100 }, -Vector3.UnitY, 200, 1 << Layers.IndexOf("Map"), out CastHit ground) ? ground.Point : place;

    private static List<MapEventData> Portals(int map) => Read<MapEventData>(map, "_Event").FindAll(row => row.EventAction == MapEventData.ActionType.GoToScene);

    private static List<T> Read<T>(int map, string postfix) => TableSources.Read<T>(Tables, Maps[map].MapObjectFile + postfix);
}
