namespace Engine;

/// <summary>Puts a host together from all systems of the engine, in the order in which they must have their turn.</summary>
public static class EngineHost
{
    /// <summary>
    /// Begins on a display, with the scenes of the opened content. <see cref="WindowLoop"/> lets it run; a test may as well
    /// step it by hand.
    /// </summary>
    /// <param name="live">Real time runs on by itself and sounds are heard, as for a player.</param>
    public static Host Start(IDisplay display, bool live = false)
    {
        ComponentClass.Register(typeof(Component).Assembly);
        var snapshot = new RawInput();
        var canvas = new CanvasSystem(display, snapshot);
        var input = new InputSystem(display, snapshot) { IsTyping = () => !canvas.Pointers.Enabled || IsTyping(canvas) };
        var host = new Host(
            live,
            input,
            new WorldSystem(display),
            canvas,
            new GestureSystem(input, canvas.Pointers.IsOnCanvas),
            new TweenSystem(),
            new PhysicsSystem(),
            new NavigationSystem(),
            new AnimatorSystem(),
            new EmitterSystem(),
            new SoundSystem(audible: live));
        Scenes.AddSource(new SceneFiles(Assets.Content));
        return host;
    }

    private static bool IsTyping(CanvasSystem canvas)
    {
        if (!canvas.Pointers.Selected.Exists())
            return false;

        var text = canvas.Pointers.Selected.Get<TextInput>();
        return text.Exists() && text.IsEditing;
    }
}
