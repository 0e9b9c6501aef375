using System.Numerics;
using Engine;

/// <summary>Follows the player and meets whatever comes near.</summary>
public partial class ViewAgent : Component
{
    /// <summary>How far it sees, in metres.</summary>
    public const float Near = 50, Everything = 1u << 31;
}

/// <summary>Tells which other characters are near enough to be shown.</summary>
public partial class CharacterViewAgent : Component
{
    public float Radius { get; set; } = ViewAgent.Near;
}

public partial class CharacterManager
{
    public ViewAgent? ViewAgent { get; private set; }
    public CharacterViewAgent? CharacterViewAgent { get; private set; }

    public void ViewAgentChangeParent(SceneObject parent, float colRadius)
    {
        if (!ViewAgent.Exists())
            return;

        ViewAgent.Owner.SetParent(parent);
        (ViewAgent.Owner.LocalPosition, ViewAgent.Owner.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        CharacterViewAgent!.Radius = colRadius;
    }

    private void AddViewAgent(SceneObject player)
    {
        ViewAgent = new SceneObject("ViewAgent", player).Add<ViewAgent>();
        CharacterViewAgent = new SceneObject("CharacterViewAgent", ViewAgent.Owner).Add<CharacterViewAgent>();
    }
}
