using System.Numerics;
using Engine;

/// <summary>A bot with a monster's body. It is large, so it is never placed on top of the player.</summary>
[NamedController]
public class MonsterBotController : BotController
{
    private const float TooClose = 0.2f, MeshReach = 10;

    /// <summary>To the player's right and ahead of him, the nearest first.</summary>
    private static readonly Vector3[] PlacesBesidePlayer = [new(3, 0, 0), new(3, 0, 3), new(3, 0, 6), new(6, 0, 0), new(6, 0, 3), new(6, 0, 6)];

    public override void API_SetPosition(Vector3 position) => base.API_SetPosition(ClearOfPlayer(position));

    private static Vector3 ClearOfPlayer(Vector3 position)
    {
        var player = CharacterManager.instance.Player;
        if (!player.Exists() || Vector3.Distance(position, player.Owner.Position) > TooClose)
            return position;

        foreach (var offset in PlacesBesidePlayer)
        {
            var beside = player.Owner.Position + Vector3.Transform(offset, player.Owner.Rotation);
            if (UtilCode.Object3D.SamplePosition(beside with { Y = position.Y }, out var onMesh, MeshReach))
                return onMesh;
        }
        return position;
    }
}
