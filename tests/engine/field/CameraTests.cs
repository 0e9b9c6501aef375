/*
 * Checks which camera counts as the main one, how places and pixels map onto each other, and what
 * reaches the renderer when a world is stepped. The world runs on a display whose renderer paints
 * nothing and only appends each DrawWorld call to a static list. A test builds objects, steps the
 * world and then reads that list, often just its last entry. The constructor empties the list,
 * because static state outlives the instance that is made for each test.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class CameraTests : HostTest
{
    private static readonly NoDisplay Display = new() { Renderer = new Recorder() };

    public CameraTests() : base(new WorldSystem(Display)) => Drawn.Clear();

    private static List<(View View, DrawItem[] Items, Daylight Light)> Drawn { get; } = [];

    [Fact]
    public void The_main_camera_is_the_first_live_one_that_is_marked_so()
    {
        var told = new List<string?>();
        Camera.MainChanged.Add(camera => told.Add(camera.Exists() ? camera.Name : null));
        var first = AddCamera("first");
        var second = AddCamera("second");
        Step(2);
        // Main is asked before the next step, so it has to follow this change at once.
        first.Owner.Active = false;
        Assert.Equal(second, Camera.Main);
        Step();
        // The first camera is still inactive, so taking the mark from the second leaves no main
        // camera, and null is told.
        second.Owner.Tag = "";
        Step(2);
        Assert.Equal(["first", "second", null], told);
    }

    [Fact]
    public void A_point_and_the_pixel_where_it_is_seen_lead_to_each_other()
    {
        var camera = AddCamera("camera");
        camera.Owner.Position = new(0, 2, -10);
        // The point is level with the camera and straight ahead, so it lands in the middle of the
        // screen. Z is the distance ahead: 0 - (-10) = 10.
        Assert.Equal(new Vector3(640, 360, 10), camera.WorldToScreen(new(0, 2, 0)));
        Assert.True(camera.WorldToScreen(new(0, 2, -20)).Z < 0);

        // A smaller picture is stretched over the screen.
        camera.Target = new RenderTexture(320, 180);
        Assert.Equal(new Vector3(640, 360, 10), camera.WorldToScreen(new(0, 2, 0)));

        camera.Owner.LookAt(new(3, 0, 4));
        // The camera now fills only a part of the screen, so both directions must reckon with the
        // offset and the scale.
        camera.Area = new Rect(0.5f, 0, 0.5f, 1);
        var point = new Vector3(2, 1, 5);
        var pixel = camera.WorldToScreen(point);
        Assert.InRange(Vector3.Distance(point, camera.ScreenToWorld(pixel)), 0, 0.001f);
        var (origin, direction) = camera.RayThrough(new(pixel.X, pixel.Y));
        // A cross product shrinks to nothing when both vectors lie along one line, so this holds
        // if the ray passes through the point.
        Assert.InRange(Vector3.Cross(Vector3.Normalize(point - origin), direction).Length(), 0, 0.001f);
    }

    [Fact]
    public void Cameras_draw_in_their_order_and_a_blind_one_not_at_all()
    {
        // Added against their order, so that the order of creation can't pass for the right one.
        AddCamera("over").Order = 2;
        AddCamera("under").Order = 1;
        AddCamera("blind").SeenLayers = 0;
        Step();
        Assert.Equal([Named("under"), Named("over")], Drawn.Select(static drawn => drawn.View));

        static View Named(string name) => Loaded.Object(name)!.Get<Camera>()!.View;
    }

    [Fact]
    public void Things_are_drawn_with_their_own_values_until_they_leave()
    {
        AddCamera("camera").Owner.Position = new(0, 0, -5);
        var material = new Material { Color = new Color(1, 0, 0) };
        var (plain, changed, behind) = (AddBox("plain"), AddBox("changed"), AddBox("behind"));
        // This box is behind the camera at z = -5. It still stands third in the draw list, but its
        // IsSeen is false.
        behind.Owner.Position = new(0, 0, -20);
        // Setting a value gives this visual a material of its own; the shared one must stay
        // untouched, as the other boxes use it.
        changed.Set("Emission", Color.White);
        changed.Owner.Layer = 3;
        Step();
        Assert.Equal([material, changed.Materials[0], material], Drawn[^1].Items.Select(static item => item.Material));
        Assert.Equal(Color.White with { A = 1 }, changed.Materials[0].GetColor("Emission"));
        Assert.Equal(default, material.Get("Emission"));
        Assert.Equal(3, Drawn[^1].Items[1].Layer);
        Assert.Equal((true, false), (plain.IsSeen, behind.IsSeen));

        plain.Owner.Destroy();
        changed.Enabled = false;
        Step();
        // Only the box behind the camera is left: one of the others is destroyed, one disabled.
        Assert.Single(Drawn[^1].Items);

        MeshVisual AddBox(string name)
        {
            var visual = new SceneObject(name).Add<MeshVisual>();
            visual.Show(Primitives.Box(), material);
            return visual;
        }
    }

    [Fact]
    public void The_sun_shines_as_its_object_is_turned()
    {
        AddCamera("camera");
        var light = new SceneObject("sun") { LocalAngles = new(90, 0, 0) }.Add<SceneLight>();
        (light.FogEnd, light.Shadows) = (99, false);
        Step();
        var shown = Drawn[^1].Light;
        Assert.InRange(Vector3.Distance(-Vector3.UnitY, shown.SunDirection), 0, 0.001f);
        Assert.Equal((99, 0), (shown.FogEnd, shown.ShadowStrength));
    }

    private static Camera AddCamera(string name) => new SceneObject(name) { Tag = Camera.MainTag }.Add<Camera>();

    private sealed class Recorder : IRenderer
    {
        public bool Draws => true;

        /// <summary>
        /// The items are copied, so an entry keeps what this call was given even if the list is
        /// filled anew.
        /// </summary>
        public void DrawWorld(View view, DrawList scene, Daylight light) => Drawn.Add((view, scene.Items.ToArray(), light));

        public void DrawQuads(QuadBuffer quads, in QuadPass pass) { }
    }
}
