/*
 * Keeps the cameras, visuals and lights that are added to it and gathers them into one draw list
 * that all cameras of a frame share. Layout settles which camera is the main one; Draw then sorts
 * the cameras, gathers once and draws each in turn. A view drawn outside that loop gathers anew
 * for itself. Gathering also marks which visuals are seen, so it runs even when nothing is drawn.
 */
using System.Numerics;

namespace Engine;

/// <summary>Draws the world of a host: all visuals and particles, as each camera sees them, in one light.</summary>
public sealed partial class WorldSystem : HostSystem<WorldSystem>
{
    private readonly IDisplay display;
    private readonly List<Camera> cameras = [];
    private readonly List<Visual> visuals = [];
    private readonly List<SceneLight> lights = [];
    private readonly List<PointLight> pointLights = [];
    private readonly DrawList scene = new();
    private readonly Daylight light = new();
    private Camera? main;
    /// <summary>
    /// Spares Gather from asking each visual whether its owner is going, as long as no leaving
    /// object was reported since the last Draw.
    /// </summary>
    private bool isSomethingLeaving;

    /// <summary>The draw list shows the frame that is being drawn.</summary>
    private bool isGathered;

    public WorldSystem(IDisplay display) => this.display = display;

    /// <summary>At 1 nobody sees that distant things are drawn with fewer triangles; at half of that they have them at half the distance.</summary>
    public static float Detail { get; set; } = 1;

    /// <summary>Its own renderer, for passes.</summary>
    public IRenderer Renderer => display.Renderer;

    internal Vector2 ScreenSize => new(display.Width, display.Height);

    public override void Layout()
    {
        var now = FindMain();
        Canvas.MainView = now.Exists() ? now.View : null;
        // The event is raised only when the main camera is another than before, also when there is
        // none any more.
        if (now == main)
            return;

        main = now;
        Camera.MainChanged.Raise(now);
    }

    public override void Draw()
    {
        SortCameras();
        isGathered = Renderer.Draws && (display.IsShown || IsCopyTaken());
        Gather(isGathered);
        // Cleared only after Gather has used it; a change reported later counts for the next
        // frame.
        isSomethingLeaving = false;
        // The draw list has taken them over by now. They are dropped in undrawn frames too, or
        // they would pile up.
        instances.Clear();
        if (!isGathered)
            return;

        // An effect may make a camera of its own while it is applied.
        for (var i = 0; i < cameras.Count; i++)
        {
            var camera = cameras[i];
            if (camera.SeenLayers == 0)
                continue;

            Camera.WillDraw.Raise(camera);
            Draw(camera);
        }
        // From here on the list may be out of date, so a view drawn later gathers again.
        isGathered = false;
    }

    /// <summary>Draws what the scene shows now as a view sees it, at once.</summary>
    public void Draw(View view)
    {
        if (!Renderer.Draws)
            return;

        if (!isGathered)
            Gather(forDrawing: true);
        Renderer.DrawWorld(view, scene, light);
    }

    public override void HierarchyChanged(SceneObject top) => isSomethingLeaving |= top.IsLeaving;

    public override void Close()
    {
        // The events are static: a system that is no longer the running one must not clear the
        // listeners of its successor.
        if (Running != this)
            return;

        base.Close();
        Camera.MainChanged.Clear();
        Camera.WillDraw.Clear();
    }

    /// <summary>
    /// The first match in the list wins. Draw sorts that list by Order, so among several tagged
    /// cameras the lowest comes first, while one added since the last Draw stands at the end.
    /// </summary>
    internal Camera? FindMain()
    {
        foreach (var camera in cameras)
        {
            if (camera.Owner.Tag == Camera.MainTag)
                return camera;
        }
        return null;
    }

    internal void Add(Camera camera) => cameras.Add(camera);

    internal void Remove(Camera camera) => cameras.Remove(camera);

    internal void Add(Visual visual) => visuals.Add(visual);

    internal void Remove(Visual visual) => visuals.Remove(visual);

    internal void Add(SceneLight source) => lights.Add(source);

    internal void Remove(SceneLight source) => lights.Remove(source);

    internal void Add(PointLight source) => pointLights.Add(source);

    internal void Remove(PointLight source) => pointLights.Remove(source);

    private void Gather(bool forDrawing)
    {
        scene.Clear();
        foreach (var visual in visuals)
        {
            if (isSomethingLeaving && visual.Owner.IsGoing)
                continue;

            var isShown = visual.LeftOutIn != Clock.Frame && !IsTooFar(visual, main);
            // A shown visual goes into the list even if no camera has it in view; IsSeen only
            // records the answer.
            visual.IsSeen = isShown && IsInView(visual);
            if (isShown && forDrawing)
                visual.AddTo(scene);
        }
        if (!forDrawing)
            return;

        foreach (var item in instances)
            scene.Add(item);
        EmitterSystem.Running?.AddTo(scene);
        foreach (var pointLight in pointLights)
            pointLight.AddTo(scene);
        // Of several lights only the one added last shines; once it is removed, the one before it
        // takes over.
        if (lights.Count > 0)
            lights[^1].Shine(light);
    }

    /// <summary>
    /// Measured from the main camera to the near side of the visual, whichever camera is drawn.
    /// With a limit of 100, a visual at 130 with radius 40 begins at 90 and stays; with radius 20
    /// it begins at 110 and is left out. A limit of 0 means none.
    /// </summary>
    private static bool IsTooFar(Visual visual, Camera? camera) =>
        camera.Exists() && camera.LayerCullDistances[visual.Owner.Layer] is > 0 and var limit
        && System.Numerics.Vector3.Distance(visual.Reach.Center, camera.Owner.Position) - visual.Reach.Radius > limit;

    private bool IsInView(Visual visual)
    {
        var (center, radius) = visual.Reach;
        foreach (var camera in cameras)
        {
            // SeenLayers holds one bit for each layer: a value of 8 shows layer 3 alone, as 8
            // shifted right by 3 leaves 1.
            if ((camera.SeenLayers >> visual.Owner.Layer & 1) != 0 && camera.View.Sees(center, radius))
                return true;
        }
        return false;
    }

    /// <summary>They are few and seldom change: equal ones keep their order.</summary>
    private void SortCameras()
    {
        for (var i = 1; i < cameras.Count; i++)
        {
            for (var place = i; place > 0 && cameras[place - 1].Order > cameras[place].Order; place--)
                (cameras[place - 1], cameras[place]) = (cameras[place], cameras[place - 1]);
        }
    }
}
