/*
 * Opens a window, draws into it and saves one picture. Visit walks into a whole scene with a
 * figure in it and also logs the processor time per picture; Draw lines up single models in rows.
 * For Draw, Show turns each text into an object with its measures, calling Dress for colours and
 * Pose for a movement. The assets must have been opened before either is called, and both make one
 * more step after asking for the screenshot, before the display closes.
 */
namespace Modeller;

/// <summary>Draws models side by side, for who makes them.</summary>
public static class Preview
{
    public static void Visit(string scene, string from, string to, string picture, string effects)
    {
        using var display = new WindowDisplay(scene, frameCap: 0, smoothEdges: false);
        using var host = EngineHost.Start(display);
        var loop = new WindowLoop(display, host);
        var load = Scenes.Load(scene);
        while (!load.IsDone)
            loop.Step(0);
        Camera.Main!.Owner.Position = Place(from);
        Camera.Main!.Owner.LookAt(Place(to));
        var hero = Templates.Find("TestFieldFigure")!.Copy();
        // The figure stands on the spot the camera looks at, beginning at height 0 whatever height
        // was given.
        hero.Position = Place(to) with { Y = 0 };
        hero.Add<OnGround>();
        (Configuration.SavePrefs, Configuration.EffectLevel) = (false, Enum.Parse<Configuration.BasicOption>(effects));
        (Configuration.CameraEffect, Configuration.RealtimeLighting) = (Configuration.EffectLevel, true);
        if (Loaded.First<MainCameraSwitch>() is var rig && rig.Exists())
            rig.CommandBuffer.AddRef();
        // Comes after the figure has been placed, as it passes that place on to the shaders.
        ShaderValues.Global.Set(ShaderHash.Collision, new Vector4(hero.Position, 0));
        // Four seconds in the host alone, for the scene to settle before anything is measured.
        for (var frame = 0; frame < 120; frame++)
            host.Step(1 / 30.0);
        // One picture ahead of the clock, so that the work of the first one is not counted.
        loop.Step(0);
        // Counts the time of all threads in the process, so it can be longer than the time that
        // passed.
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

        // They stand side by side, all in one picture; "/" begins a row above them.
        var (right, widest, floor, tallest) = (0f, 0f, 0f, 0f);
        foreach (var path in paths)
        {
            if (path == "/")
            {
                (right, floor) = (0, tallest * 1.12f);
                continue;
            }

            // What belongs on a head is shown as large as the picture allows.
            var (item, half, low, height) = Show(path);
            // Only what begins above 1 is brought down to the floor; anything else keeps its own
            // ground. Hair from 1.6 to 1.9 gets a height of 0.3 and is lowered by 1.6.
            low = low > 1 ? low : 0;
            height -= low;
            item.Position = new(right + half, floor - low, 0);
            // Narrow things get a gap, wide ones may move a little into each other: a half width
            // of 0.25 takes up 0.575, one of 0.75 takes up 1.35.
            right += half * (half < 0.5f ? 2.3f : 1.8f);
            (widest, tallest) = (MathF.Max(widest, right), MathF.Max(tallest, floor + height));
        }

        var camera = new SceneObject("Camera") { Tag = Camera.MainTag }.Add<Camera>();
        (camera.Background, camera.FieldOfView) = (new Color(0.62f, 0.7f, 0.78f), 15);
        // Whichever is larger decides, the width, scaled to the shape of the picture, or the
        // height: 7 wide and 2 tall gives 4 * 4.1 = 16.4.
        var distance = MathF.Max(widest / 1.75f, tallest) * 4.1f;
        camera.Owner.Position = new(widest / 2, tallest * 0.5f + distance * 0.2f, -distance);
        camera.Owner.LookAt(new(widest / 2, tallest * 0.48f, 0));
        var loop = new WindowLoop(display, host);
        loop.Step(0);
        Directory.CreateDirectory(Path.GetDirectoryName(picture)!);
        display.SaveScreenshot(picture);
        loop.Step(0);
    }

    /// <param name="text">
    /// "models/heroes/Mage#_01@Move 0.3 90" is the meshes that end in _01, at 0.3 s of a movement, seen from the side.
    /// "models/heroes/hairs/Man_1+models/heroes/faces/Man_2" is two models in one place.
    /// "models/heroes/Mage#Top_Festival%3" is a costume in the colours of the third row of TBL_CHARACTER_COSTUMECOLOR.
    /// </param>
    private static (SceneObject Item, float HalfWidth, float Low, float Height) Show(string text)
    {
        // The text is cut at % first, then at @, + and #, so the row of colours has to stand at
        // the very end, after any movement.
        var (item, colors, boxes) = (new SceneObject(text), text.Split('%'), new List<Bounds>());
        var parts = colors[0].Split('@');
        foreach (var name in parts[0].Split('+'))
        {
            var (path, ending) = name.Split('#') is [var file, var end] ? (file, end) : (name, "");
            var model = Assets.Load<ModelData>(path) ?? throw new FileNotFoundException(path);
            // Without an ending all parts are taken. Parts whose names begin with Head are left
            // out when only the ending fits, and come in by their full name.
            foreach (var part in model.Parts.Where(part => ending.Length == 0 || part.Name == ending || (part.Name.EndsWith(ending, StringComparison.Ordinal) && !part.Name.StartsWith("Head", StringComparison.Ordinal))))
            {
                var visual = item.Add<ModelVisual>();
                (visual.Part, visual.Model) = (part.Name, model);
                boxes.Add(part.Mesh.Bounds);
            }
        }
        // The first model named is the one whose own movements Pose looks through.
        var first = Assets.Load<ModelData>(parts[0].Split('+', '#')[0])!;
        if (colors.Length > 1)
            Dress(item, colors[1]);
        if (parts.Length > 1)
            Pose(item, first, parts[1].Split(' '));

        // The farthest reach from the middle along x or z, so that a model turned by 90 degrees
        // still has room. The boxes are those of the meshes, without the movement. If no part
        // matched, Max throws.
        var half = boxes.Max(static box => MathF.Max(MathF.Abs(box.Center.X) + box.Extents.X, MathF.Abs(box.Center.Z) + box.Extents.Z));
        var low = boxes.Min(static box => box.Center.Y - box.Extents.Y);
        return (item, low > 1 ? half : MathF.Max(half, 0.75f), low, boxes.Max(static box => box.Center.Y + box.Extents.Y));
    }

    private static void Dress(SceneObject item, string row)
    {
        var rows = File.ReadLines(Path.Combine(Assets.FindContentFolder(), "table/costume/TBL_CHARACTER_COSTUMECOLOR.txt")).Select(static line => line.Split('|')).ToArray();
        // The first line names the columns, and the first column names the rows. An unknown row
        // throws.
        var (names, values) = (rows[0], rows.First(values => values[0] == row));
        foreach (var visual in item.GetAllBelow<ModelVisual>())
        {
            // The colours are set on copies, which the visual wears from then on.
            visual.Wear([.. visual.Materials.Select(static material => material.Copy())]);
            foreach (var (mask, column) in ((string, string)[])[("A", "color"), ("B", "D_S_Color"), ("C", "C_Color"), ("D", "D_Color")])
            {
                foreach (var material in visual.Materials)
                    material.Set($"MaskColor{mask}", new Color(Part(column, 'R'), Part(column, 'G'), Part(column, 'B')));
            }
        }

        // Turns 0 to 255 into 0 to 1, so 51 becomes 0.2. A column that is missing gives the index
        // -1 and throws.
        float Part(string column, char part) => int.Parse(values[Array.IndexOf(names, $"{column}_{part}")]) / 255f;
    }

    private static void Pose(SceneObject item, ModelData model, string[] words)
    {
        // The model's own movements come first, so one of them wins over a shared one of the same
        // name.
        var movement = model.Clips.Concat(Assets.Load<ModelData>("models/heroes/Moves")!.Clips).FirstOrDefault(clip => clip.Name == words[0])
            ?? throw new ArgumentException($"{item.Name} has no such movement");
        var animator = item.Add<Animator>();
        // A machine with a single state at speed 0, which holds the figure at the moment asked
        // for. Without further words that is the beginning, turned by 180 degrees.
        animator.Machine = new StateMachine("Preview", [], [new StateLayer("", [new AnimatorState(words[0], new Motion(movement)) { Speed = 0 }])]);
        animator.PlayAt(NameHash.Of(words[0]), 0, words.Length > 1 ? float.Parse(words[1]) : 0);
        item.LocalAngles = new(0, words.Length > 2 ? float.Parse(words[2]) : 180, 0);
    }
}
