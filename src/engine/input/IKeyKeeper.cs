namespace Engine;

/// <summary>A component that wants the player to use what it shows, and few keys or none; see <see cref="Input.KeepKeys"/>.</summary>
public interface IKeyKeeper
{
    bool LetsPass(Key key);
}
