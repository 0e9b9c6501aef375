namespace Modeller;

/// <summary>Draws models side by side, for who makes them.</summary>
public static class Preview
{
    public static void Visit(string scene, string from, string to, string picture)
    {
        using var display = new WindowDisplay(scene, frameCap: 0, smoothEdges: false);
        using var host = EngineHost.Start(display);
        var loop = new WindowLoop(display, host);
        var load = Scenes.Load(scene);
        while (!load.IsDone)
            loop.Step(0);
        Camera.Main!.Owner.Position = Place(from);
        Camera.Main!.Owner.LookAt(Place(to));
        var hero = Templates.Find("Guardian")!.Copy();
        hero.Position = Place(to) with { Y = 0 };
        hero.Add<OnGround>();
        for (var frame = 0; frame < 120; frame++)
            host.Step(1 / 30.0);
        loop.Step(0);
        var began = Environment.CpuUsage.TotalTime;
        for (var frame = 0; frame < 30; frame++)
            loop.Step(1 / 30.0);
        Log.Info($"{(Environment.CpuUsage.TotalTime - began).TotalMilliseconds / 30:F0} ms of all processors for a picture");
        display.SaveScreenshot(picture);
        loop.Step(0);

        static Vector3 Place(string text) => TemplateValues.TryRead(typeof(Vector3), text, out var place, out var wrong) ? (Vector3)place! : throw new FormatException(wrong);
    }

    public static void Draw(string[] paths, string picture)
    {
        using var display = new WindowDisplay("Models", frameCap: 0);
        using var host = EngineHost.Start(display);
        var sun = new SceneObject("Sun") { LocalAngles = new(42, 32, 0) }.Add<SceneLight>();
        (sun.FogStart, sun.FogEnd, sun.ShadowDistance) = (0, 0, 20);
        new SceneObject("Ground").Add<MeshVisual>().Show(Primitives.Plane(200, 200), new Material { Color = new Color(0.45f, 0.5f, 0.42f) });

        // Each stands beside the one before it, all in one picture.
        var (right, tallest) = (0f, 0f);
        foreach (var path in paths)
        {
            var parts = path.Split('@');
            var model = Assets.Load<ModelData>(parts[0]) ?? throw new FileNotFoundException(parts[0]);
            var bounds = model.Parts.Select(static part => part.Mesh.Bounds).ToArray();
            var half = bounds.Max(static box => MathF.Max(MathF.Abs(box.Center.X) + box.Extents.X, MathF.Abs(box.Center.Z) + box.Extents.Z));
            var item = new SceneObject(path) { Position = new(right + half, 0, 0) };
            (right, tallest) = (right + half * 1.6f, MathF.Max(tallest, bounds.Max(static box => box.Center.Y + box.Extents.Y)));
            item.Add<ModelVisual>().Model = model;
            if (parts.Length == 1)
                continue;

            // "Hero@Run 0.3 90" is the middle of its run, seen from the side.
            var words = parts[1].Split(' ');
            var movement = Array.Find(Assets.Load<ModelData>("models/heroes/Moves")!.Clips, clip => clip.Name == words[0]) ?? throw new ArgumentException($"{path} has no such movement");
            var motion = new Motion(words[0], movement.Duration, false, movement);
            var animator = item.Add<Animator>();
            animator.Machine = new StateMachine("Preview", [], [new StateLayer("", [new AnimatorState(words[0], motion) { Speed = 0 }])]);
            host.Step(0);
            animator.PlayAt(NameHash.Of(words[0]), 0, words.Length > 1 ? float.Parse(words[1]) : 0);
            item.LocalAngles = new(0, words.Length > 2 ? float.Parse(words[2]) : 180, 0);
        }

        var camera = new SceneObject("Camera") { Tag = Camera.MainTag }.Add<Camera>();
        (camera.Background, camera.FieldOfView) = (new Color(0.62f, 0.7f, 0.78f), 30);
        var distance = MathF.Max(right / 1.75f, tallest) * 2.05f;
        camera.Owner.Position = new(right / 2, tallest * 0.5f + distance * 0.22f, -distance);
        camera.Owner.LookAt(new(right / 2, tallest * 0.46f, 0));
        var loop = new WindowLoop(display, host);
        loop.Step(0);
        display.SaveScreenshot(picture);
        loop.Step(0);
    }
}
