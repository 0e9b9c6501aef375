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
    private readonly PassMaterial plainCopy = PassMaterial.Copy();
    private Camera? main;
    private bool isSomethingLeaving;

    /// <summary>The draw list shows the frame that is being drawn.</summary>
    private bool isGathered;

    public WorldSystem(IDisplay display) => this.display = display;

    /// <summary>Its own renderer, for passes.</summary>
    public IRenderer Renderer => display.Renderer;

    internal Vector2 ScreenSize => new(display.Width, display.Height);

    public override void Layout()
    {
        var now = FindMain();
        Canvas.MainView = now.Exists() ? now.View : null;
        if (now == main)
            return;

        main = now;
        Camera.MainChanged.Raise(now);
    }

    public override void Draw()
    {
        SortCameras();
        Gather();
        isSomethingLeaving = false;
        instances.Clear();
        if (!display.Renderer.Draws)
            return;

        isGathered = true;
        foreach (var camera in cameras)
        {
            if (camera.SeenLayers == 0)
                continue;

            Camera.WillDraw.Raise(camera);
            Draw(camera);
        }
        isGathered = false;
    }

    /// <summary>Draws what the scene shows now as a view sees it, at once.</summary>
    public void Draw(View view)
    {
        if (!display.Renderer.Draws)
            return;

        if (!isGathered)
            Gather();
        display.Renderer.DrawWorld(view, scene, light);
    }

    internal void Draw(Camera camera)
    {
        var view = camera.View;
        var needed = view.Background is null ? 0 : CountNeeded(camera);
        if (needed == 0 && view.Behind is null)
        {
            Draw(view);
            return;
        }

        var target = new PassTarget(view.Target, view.Area);
        var (width, height) = ((int)target.Size.X, (int)target.Size.Y);
        var picture = RenderTexture.Borrow(width, height, isBright: true, hasDepth: true);
        (view.Target, view.Area) = (picture, new(0, 0, 1, 1));
        Draw(view);
        if (needed == 0)
            plainCopy.Draw(picture, target);
        foreach (var effect in camera.Effects)
        {
            if (!effect.IsNeeded)
                continue;

            if (--needed == 0)
            {
                Apply(effect, picture, target);
                break;
            }
            var next = RenderTexture.Borrow(width, height, isBright: true, hasDepth: true);
            Apply(effect, picture, next);
            picture.Return();
            picture = next;
        }
        picture.Return();
    }

    private void Apply(ICameraEffect effect, RenderTexture picture, in PassTarget target)
    {
        try
        {
            effect.Apply(picture, target);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            plainCopy.Draw(picture, target);
        }
    }

    private static int CountNeeded(Camera camera)
    {
        var count = 0;
        foreach (var effect in camera.Effects)
            count += effect.IsNeeded ? 1 : 0;
        return count;
    }

    private void Gather()
    {
        scene.Clear();
        foreach (var visual in visuals)
        {
            if (isSomethingLeaving && visual.Owner.IsGoing)
                continue;

            var isShown = visual.LeftOutIn != Clock.Frame && !IsTooFar(visual, main);
            visual.IsSeen = isShown && IsInView(visual);
            if (isShown && display.Renderer.Draws)
                visual.AddTo(scene);
        }
        foreach (var item in instances)
            scene.Add(item);
        if (!display.Renderer.Draws)
            return;

        EmitterSystem.Running?.AddTo(scene);
        foreach (var pointLight in pointLights)
            pointLight.AddTo(scene);
        if (lights.Count > 0)
            lights[^1].Shine(light);
    }

    public override void HierarchyChanged(SceneObject top) => isSomethingLeaving |= top.IsLeaving;

    public override void Close()
    {
        if (Running != this)
            return;

        base.Close();
        Camera.MainChanged.Clear();
        Camera.WillDraw.Clear();
    }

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

    private static bool IsTooFar(Visual visual, Camera? camera) =>
        camera.Exists() && camera.LayerCullDistances[visual.Owner.Layer] is > 0 and var limit
        && System.Numerics.Vector3.Distance(visual.Reach.Center, camera.Owner.Position) - visual.Reach.Radius > limit;

    private bool IsInView(Visual visual)
    {
        var (center, radius) = visual.Reach;
        foreach (var camera in cameras)
        {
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
