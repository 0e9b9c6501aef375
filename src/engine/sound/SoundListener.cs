namespace Engine;

/// <summary>Where the player hears from: mostly the camera. The one that was enabled last counts.</summary>
public sealed class SoundListener : Component
{
    protected internal override void WhenEnabled() => SoundSystem.Running?.Listeners.Add(this);

    protected internal override void WhenDisabled() => SoundSystem.Running?.Listeners.Remove(this);
}
