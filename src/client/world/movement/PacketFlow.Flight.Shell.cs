/*
 * Accepts a wing flight move and does nothing with it.
 */
using System.Numerics;

public static partial class PacketFlow
{
    public static void CS_CharacterWingFlyMove(long characterNumber, Vector3 pos, Vector3 targetPos) { }
}
