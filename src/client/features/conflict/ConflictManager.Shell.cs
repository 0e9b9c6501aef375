public partial class ConflictManager
{
    public bool IsPlayerInConflictArea() => false;

    public bool UseAutoConflictChase => false;

    public void StopAutoConflictChase() { }

    public void StopConflictChase() { }
}
