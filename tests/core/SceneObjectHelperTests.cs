/*
 * Checks the helpers that work on scene objects and components: searching by name and path,
 * reading matrices, copying settings, finding ranges and near objects, and drawing lines. Many
 * tests build a small tree with Make and compare what a helper returns with the objects they hold.
 * HostTest supplies the running scene, the Step calls and the log lines in Logged.
 */
using System.Numerics;
using Brask;
using Engine;

namespace Tests.Core;

public class SceneObjectHelperTests : HostTest
{
    /// <summary>Makes the objects of a path below one another and returns the last.</summary>
    private static SceneObject Make(string path, SceneObject? below = null)
    {
        foreach (var name in path.Split('/'))
            below = new SceneObject(name, below);
        return below!;
    }

    /// <summary>
    /// Names are compared whole and without regard to case, from the last one upwards with none
    /// left out: "tton/Label" fails on a partial name, "UI/Label" because Button lies between. A
    /// path longer than the real one fails as well.
    /// </summary>
    [Theory]
    [InlineData("Label", true)]
    [InlineData("button/label", true)]
    [InlineData("Root/UI/Button/Label", true)]
    [InlineData("UI/Label", false)]
    [InlineData("tton/Label", false)]
    [InlineData("World/Root/UI/Button/Label", false)]
    [InlineData("", false)]
    public void An_object_is_found_by_the_end_of_its_path(string path, bool isFound)
    {
        var label = Make("Root/UI/Button/Label");
        // The search starts at UI, below the root, yet a path that begins with Root still matches;
        // the comparison climbs above the starting point.
        Assert.Equal(isFound ? label : null, label.Root.Children[0].FindObjectByPath(path));
    }

    [Fact]
    public void The_order_of_a_search()
    {
        var root = Make("Root");
        var deep = Make("A/Sought", root);
        var near = Make("Sought", root);
        // FindObject goes down into A before it looks at the next child, so the deeper object
        // wins. FindInChildren prefers the direct child, and also accepts the object it starts
        // from.
        Assert.Same(deep, root.FindObject("Sought"));
        Assert.Same(near, root.FindInChildren("Sought"));
        Assert.Same(root, root.FindInChildren("Root"));
    }

    [Fact]
    public void Only_roots_outlive_their_scene()
    {
        var child = Make("Root/Child");
        Assert.False(child.SafeDontDestroyOnLoad());
        // The refusal writes exactly one line, which shows the place of the object in its tree.
        Assert.Contains("Root > Child", Assert.Single(Logged));
        Assert.True(child.Root.SafeDontDestroyOnLoad() && child.Root.SurvivesSceneLoads);
    }

    [Fact]
    public void A_place_can_be_read_back_from_its_matrix()
    {
        // Three different angles and an uneven scale make sure that mixed-up axes would be
        // noticed.
        var item = new SceneObject("item") { LocalPosition = new(1, 2, 3), LocalAngles = new(20, 130, 40), LocalScale = new(1, 2, 3) };
        var matrix = item.ToWorld;
        Assert.Equal(item.LocalPosition, matrix.ExtractPosition());
        Assert.True(Vector3.Distance(item.LocalScale, matrix.ExtractScale()) < 1e-5f);
        // A quaternion and its negative describe the same rotation, so only the size of the dot
        // product counts; 1 means equal.
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(item.Rotation, matrix.ExtractRotation())), 1e-5f);
    }

    [Fact]
    public void Body_links_are_found_at_any_depth()
    {
        var head = Make("Model/Bone/BodyLink_Head");
        var eye = Make("BodyLink_Eye", head);
        var found = new List<SceneObject>();
        UtilCode.FindAllBodyLink(head.Root, found);
        // The search goes on below an object it has found, and lists the parent before the child.
        Assert.Equal([head, eye], found);
    }

    /// <summary>
    /// Holds one member of each kind the copy meets: a constant, which cannot be set, a field, a
    /// property, and a property whose setter throws. If the copy let that exception out, the test
    /// would fail.
    /// </summary>
    private sealed class Lamp : Component
    {
        public const int Bulbs = 1;
        public float Power;
        public string Color { get; set; } = "white";
        public string Shape
        {
            get => "round";
            set => throw new NotSupportedException();
        }
    }

    [Fact]
    public void Settings_go_from_one_component_to_another()
    {
        var (lit, dark) = (new SceneObject("lit").Add<Lamp>(), new SceneObject("dark").Add<Lamp>());
        (lit.Power, lit.Color) = (3, "red");
        UtilCode.CopyComponentFields(lit, dark);
        // The name stays "dark": settings are copied, but not what belongs to the object.
        Assert.Equal((3f, "red", "dark"), (dark.Power, dark.Color, dark.Name));
    }

    private sealed class Season(long from, long to) : UtilCode.IRangeElement
    {
        public long MinValue { get; set; } = from;
        public long MaxValue { get; set; } = to;
    }

    /// <summary>
    /// A hit gives the index. A miss gives the complement of the index where the key would belong,
    /// as Array.BinarySearch does: 25 lies between the second and third range, so the result is ~2.
    /// Without ends the upper limit is outside its range, so 10 belongs to the second one; with
    /// ends it still belongs to the first.
    /// </summary>
    [Theory]
    [InlineData(10, false, 1)]
    [InlineData(10, true, 0)]
    [InlineData(25, false, ~2)]
    [InlineData(45, false, ~3)]
    [InlineData(40, true, 2)]
    [InlineData(-1, true, ~0)]
    public void A_range_is_found_by_what_it_holds(long key, bool withEnds, int expected)
    {
        Season[] seasons = withEnds ? [new(0, 10), new(11, 20), new(30, 40)] : [new(0, 10), new(10, 20), new(30, 40)];
        Assert.Equal(expected, UtilCode.RangeBinarySearch(seasons, key, withEnds));
    }

    private sealed class Thing : Component;

    [Fact]
    public void The_nearest_counts_by_distance_and_by_where_one_looks()
    {
        // From the origin, behind is 4 away and ahead about 10.3, so plain distance picks behind,
        // while looking along +Z picks ahead.
        var (ahead, behind) = (new SceneObject("ahead") { Position = new(0, 9, 5) }, new SceneObject("behind") { Position = new(0, 0, -4) });
        // The null is passed over but still counts as a position, which is why the nearest has
        // index 2.
        List<Thing?> things = [null, ahead.Add<Thing>(), behind.Add<Thing>()];
        Assert.Equal(2, UtilCode.Object3D.FindNearestObjectInList(Vector3.Zero, things, out var nearest));
        Assert.Same(things[2], nearest);
        Assert.Equal(0, UtilCode.Object3D.FindNearestObjectInListByDirWeight(Vector3.Zero, Vector3.UnitZ, 1, [things[1]!, things[2]!], out nearest));
        Assert.Same(things[1], nearest);
        behind.DestroyNow();
        ahead.DestroyNow();
        // The list still refers to both things, but destroyed ones must be skipped like null,
        // which leaves -1.
        Assert.Equal(-1, UtilCode.Object3D.FindNearestObjectInList(Vector3.Zero, things, out nearest));
    }

    [Theory]
    [InlineData("fx_003", EffectAttachTypes.FX_003)]
    [InlineData("fx_wing_010", EffectAttachTypes.Wing010)]
    [InlineData("bip001 r foot", EffectAttachTypes.Bip001RFoot)]
    [InlineData("fx_wing_011", null)]
    public void Nodes_of_models_are_places_for_effects(string node, EffectAttachTypes? expected) => Assert.Equal(
        expected, StringHolder.BoneNameToAttachTypes.TryGetValue(node, out var place) ? place : null);

    [Fact]
    public void A_ring_is_closed()
    {
        var line = new SceneObject("line").Add<MeshVisual>();
        UtilCode.LineUtil.DrawCircleLine(line, new(5, 0, 0), 2, Color.White, 0.2f, 0.1f);
        var vertices = line.Mesh!.Vertices;
        // There are two vertices for each of 63 points. The last point lies on the first, which
        // closes the ring in 62 steps.
        Assert.Equal(63 * 2, vertices.Length);
        // The centre at 5 plus the radius of 2, less half the width of 0.2, gives the inner edge
        // at 6.9.
        Assert.Equal(new(6.9f, 0, 0), vertices[0].Position);
        Assert.True(Vector3.Distance(vertices[0].Position, vertices[^2].Position) < 1e-5f);
    }

    [Fact]
    public void A_line_for_developers_goes_by_itself()
    {
        Debug.DrawLine(new(1, 0, 0), new(1, 0, 4), duration: 0.1f);
        var line = Scenes.RootObjects[^1];
        // The object is one unit long before scaling, so its local point at half a unit in Z must
        // land on the end of the line.
        Assert.True(Vector3.Distance(new(1, 0, 4), Vector3.Transform(new(0, 0, 0.5f), line.ToWorld)) < 1e-5f);
        Step(3);
        Assert.True(line.Exists());
        Step(6);
        Assert.False(line.Exists());
    }
}
