/*
 * Refuses every price in items: Check always fails, and Take throws when called.
 */
namespace Server;

internal sealed record ItemCost(int Item, int Count) : Cost
{
    public override E_RESULT Check(Character character) => E_RESULT.FAILED_NOT_ENOUGH_MATERIAL;

    public override void Take(World world, Character character) => throw new NotSupportedException();
}
