using Engine;

// The copy of the character that stands beside the bag in a field. It outlives the page.
public sealed partial class UIPage_Inventory
{
    public static CharacterObject? FieldPreviewCharacterObject { get; private set; }

    private static int FigureClass => FieldPreviewCharacterObject!.CharacterData.CharacterTableIndex;
    private static PreviewStyles InventoryStyle => UIManager.instance.GetInvenCharStyle(FigureClass);

    /// <summary>Builds the figure ahead of time, so that the bag opens without a pause.</summary>
    public static void WarmupPreviewCharacter()
    {
        if (Selected is not { } character || FieldPreviewCharacterObject.Exists() && FieldPreviewCharacterObject.CharacterData == character)
            return;

        DestroyFigure(FieldPreviewCharacterObject);
        FieldPreviewCharacterObject = CreateFigure(character);
        if (FieldPreviewCharacterObject.Exists())
            FieldPreviewCharacterObject.Owner.Active = false;
    }

    public static void EnablePreviewCharacter(bool enable)
    {
        if (!enable)
            return;

        WarmupPreviewCharacter();
        if (FieldPreviewCharacterObject is var figure && !figure.Exists())
            return;

        CharacterManager.instance.UpdateCharacterParts(figure, isPreview: true);
        figure.Owner.Active = true;
        StandIdle(figure);
    }

    public static void OnPlayerEquipChanged()
    {
        if (FieldPreviewCharacterObject is var figure && (!figure.Exists() || figure.Owner.Position.Z < 0))
            return;

        var wasActive = figure.Owner.Active;
        EnablePreviewCharacter(true);
        FieldPreviewCharacterObject!.Owner.Active = wasActive;
    }

    /// <summary>Each branch of the awakened classes has an aura of its own.</summary>
    private static void OnPlayerClassChanged()
    {
        if (FieldPreviewCharacterObject.Exists())
            FieldPreviewCharacterObject.CreatePersistentEffect();
    }

    /// <summary>The figure has gone with the game; its models may go too.</summary>
    public static void ForgetPreviewCharacter() => FieldPreviewCharacterObject = null;
}
