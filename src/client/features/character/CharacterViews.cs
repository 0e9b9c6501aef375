using Engine;

/// <summary>What the screens that sum up a character have in common.</summary>
public static class CharacterViews
{
    private static readonly Color NoTitleColor = Color.FromRgb(0x727272);

    /// <param name="listener">Gets the number of the character whose stats the server has sent, be it with a new level.</param>
    public static void BindStatus(this Subscriptions subscriptions, Action<long> listener)
    {
        subscriptions.Add(() => PacketFlow.OnStatusChanged += listener, () => PacketFlow.OnStatusChanged -= listener);
        if (CharacterManager.instance is var characters && characters.Exists())
            subscriptions.Add(characters.OnPlayerCharacterLevelup, _ => listener(characters.SelectedCharacterNumber.Value));
    }

    /// <param name="listener">Hears when a title is gained or put on.</param>
    public static void BindTitle(this Subscriptions subscriptions, Action listener)
    {
        subscriptions.Add(PacketFlow_Title.OnTitleChanged, (_, _) => listener());
        subscriptions.Add(PacketFlow_Title.OnTitleAcquire, _ => listener());
    }

    public static void WriteTitle(this Label label, CharacterObjectData? character, TextEnum withoutTitle) => (label.Text, label.Color) =
        character is { TitleIndex: > 0, CharacterTitleData: { } title } ? (title.Name, Color.White) : (withoutTitle.Text(), NoTitleColor);

    /// <param name="labels">For beast, devil, spirit and dragon.</param>
    public static void WriteAttributeAttacks(Label[] labels, CharacterObjectData? character)
    {
        foreach (var (i, label) in labels.Index())
        {
            label.Text = character?.StatusCurrent[UtilCode.GetDamageStatusTypeByAttributeType((E_ATTRIBUTE_OPTION_TYPE)(i + 1))] is { } damage
                ? StatusObjectData.GetDisplayString(damage.Data, damage.Value_Total, 0, skipDemicalPoint: false)
                : "0";
        }
    }
}
