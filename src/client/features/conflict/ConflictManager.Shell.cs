public partial class ConflictManager
{
    public bool IsPlayerInConflictArea() => false;

    public bool UseAutoConflictChase => false;

    public void StopAutoConflictChase() { }

    public void StopConflictChase() { }

    public E_FIELD_CONFLICT CurrentConflictType { get; set; }
    public E_REALM CurrentWinningRealm { get; set; }
    public int GetBuffCount() => 0;

    public void OnPlayerDead() { }
}
