namespace Server;

/// <summary>A character's bags.</summary>
internal sealed class Inventory : Feature
{
    private const short BagSize = 50;

    protected override void Register()
    {
        When<Reconnected>(reconnected => reconnected.Player.Send(new SC_InvenItem()));
        Fills((Character _, ref InvenCharacter record) => record.invenItemSize = record.runeInvenSize = record.costumeInvenSize =
            record.petInvenSize = record.soulItemInvenSize = record.moonstoneInvenSize = BagSize);
    }
}
