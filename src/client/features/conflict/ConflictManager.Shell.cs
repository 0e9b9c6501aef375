public partial class ConflictManager
{
    public bool IsPlayerInConflictArea() => false;
}
