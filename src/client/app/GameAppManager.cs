/// <summary>A manager that belongs to the running game: made with it, told what happens to it, and gone with it.</summary>
public abstract class GameAppManager
{
    public virtual void OnCreate(GameApp app) { }

    public virtual void OnFrame() { }

    public virtual void OnFocus(bool focused) { }

    public virtual void OnPause(bool paused) { }

    public virtual void OnDestroy() { }
}
