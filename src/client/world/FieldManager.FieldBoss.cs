public partial class FieldManager
{
    /// <summary>The field boss fights, and the player may join in.</summary>
    public bool IsFieldBossBattle { get; private set; }

    /// <summary>Told whether the field boss fights.</summary>
    public XAction<bool> OnFieldBossBattleStateChangedEvent { get; } = new();
}
