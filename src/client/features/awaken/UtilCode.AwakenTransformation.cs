public static partial class UtilCode
{
    /// <summary>The player is transformed by his awakening, or is just changing.</summary>
    public static bool IsAwakenTransformation() => false;

    /// <summary>Tells the player that something cannot be used while he is transformed.</summary>
    public static bool CanUseContentInAwakenTransformaion(TextEnum massageTextEnum)
    {
        if (!IsAwakenTransformation())
            return true;

        UI_SystemMessage.Show(TextDataTable.instance.GetText(massageTextEnum));
        return false;
    }
}
