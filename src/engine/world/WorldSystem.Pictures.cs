/*
 * Draws a camera straight to its target when it can, and otherwise into a borrowed picture that
 * passes work on. Each needed effect reads the latest picture and writes the next, until one
 * writer reaches the real target. A borrowed picture goes back once it has been read, but the
 * first is held to the end, because its depth serves the later passes too.
 */
namespace Engine;

// What is done to the picture of a camera before anything lies over it.
public sealed partial class WorldSystem
{
    private readonly PassMaterial plainCopy = PassMaterial.Copy();
    private readonly PassMaterial smoothEdges = new(new("smooth edges", ShaderText.PassEdges, ShaderText.PassSmooth));

    internal void Draw(Camera camera)
    {
        var view = camera.View;
        var needed = view.Background is null ? 0 : CountNeeded(camera);
        var isSmooth = Renderer.SmoothsEdges && view.Background is not null;
        if (needed == 0 && !isSmooth && view.Behind is null)
        {
            Draw(view);
            return;
        }

        var (target, area) = (view.Target, view.Area);
        var size = new PassTarget(target, area).Size;
        var (width, height) = ((int)size.X, (int)size.Y);
        // The view is pointed at the whole of the borrowed picture only while the world is drawn;
        // its own target and area are put back right after.
        var world = RenderTexture.Borrow(width, height, isBright: needed > 0, hasDepth: true);
        (view.Target, view.Area) = (world, new(0, 0, 1, 1));
        Draw(view);
        (view.Target, view.Area) = (target, area);
        var screen = new PassTarget(target, area, world.Depth);
        RenderTexture? picture = world;
        foreach (var effect in camera.Effects)
        {
            if (picture is null || !effect.IsNeeded)
                continue;

            // The last one hands over a finished picture.
            var isLast = --needed == 0;
            // Null means that this effect writes to the screen. With two needed effects and no
            // smoothing, needed falls from 2 to 1 and the first fills a borrowed picture; then it
            // falls to 0, the second writes to the screen, and no closing copy follows.
            var next = isLast && !isSmooth ? null : RenderTexture.Borrow(width, height, isBright: !isLast);
            Apply(effect, picture, world.Depth, next is null ? screen : next);
            if (picture != world)
                picture.Return();
            picture = next;
        }
        if (picture is not null)
            (isSmooth ? smoothEdges : plainCopy).Draw(picture, screen);
        if (picture != world)
            picture?.Return();
        world.Return();
    }

    private void Apply(ICameraEffect effect, RenderTexture picture, Texture depth, in PassTarget target)
    {
        // An effect that throws is logged and replaced by a plain copy, so the next pass still
        // finds a filled picture.
        try
        {
            effect.Apply(picture, depth, target);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            plainCopy.Draw(picture, target);
        }
    }

    private bool IsCopyTaken()
    {
        foreach (var camera in cameras)
        {
            foreach (var effect in camera.Effects)
            {
                if (effect.TakesCopy && camera.SeenLayers != 0)
                    return true;
            }
        }
        return false;
    }

    private static int CountNeeded(Camera camera)
    {
        var count = 0;
        foreach (var effect in camera.Effects)
            count += effect.IsNeeded ? 1 : 0;
        return count;
    }
}
