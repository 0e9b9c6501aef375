using Engine;

public partial class DeathObjectController : Component
{
    public void Initialize() { }

    public void Show() { }
}
