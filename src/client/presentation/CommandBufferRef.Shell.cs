/// <summary>
/// Accepts paired calls without counting them, as both bodies are empty.
/// </summary>
public sealed class CommandBufferRef
{
    public void AddRef() { }

    public void Release() { }
}

public partial class MainCameraSwitch
{
    public CommandBufferRef CommandBuffer { get; } = new();
}
