/// <summary>Keeps spare slots for the lists of items.</summary>
public partial class ItemSlotPool : GameAppManager
{
    public void ProcessOldInstances() { }

    public void ProcessDestroyQueue() { }
}
