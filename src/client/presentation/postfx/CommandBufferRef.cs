using Engine;
using static Configuration;

/// <summary>Has the picture of what lies behind made only while something in view needs it, and as finely as the effect level allows.</summary>
public sealed class CommandBufferRef : Component
{
    private const float UPDATE_DELAY = 2;

    private RefractionCommandBuffer? commandBuffer;
    private int refCount;
    private bool allowEnable;

    public static CommandBufferRef Create(SceneObject parent)
    {
        var holder = new SceneObject("CommandBuffer", parent);
        var reference = holder.Add<CommandBufferRef>();
        reference.Init(holder.Add<RefractionCommandBuffer>());
        return reference;
    }

    public void Init(RefractionCommandBuffer refraction)
    {
        commandBuffer = refraction;
        // A scene may begin long after the options were last changed.
        OnEffectChanged();
    }

    public void AddRef()
    {
        refCount++;
        UpdateCommandBuffer();
    }

    /// <summary>The copy goes on for a moment: what flickers in and out of view must not switch it.</summary>
    public void Release() => refCount = Math.Max(0, refCount - 1);

    public void UpdateCommandBuffer()
    {
        if (!commandBuffer.Exists())
            return;

        commandBuffer.Enabled = refCount > 0 && allowEnable;
        if (!commandBuffer.Enabled)
            commandBuffer.RemoveCommandBuffer();
    }

    protected override void WhenEnabled()
    {
        OnCameraEffectChangedEvent += OnEffectChanged;
        OnEffectChangedEvent += OnEffectChanged;
        MainCameraSwitch.OnMainCameraChangedEvent.Add(OnCameraChanged);
    }

    protected override void WhenStarted() => Every(UPDATE_DELAY, UPDATE_DELAY, UpdateCommandBuffer);

    protected override void WhenDisabled()
    {
        OnCameraEffectChangedEvent -= OnEffectChanged;
        OnEffectChangedEvent -= OnEffectChanged;
        MainCameraSwitch.OnMainCameraChangedEvent.Remove(OnCameraChanged);
    }

    private void OnEffectChanged()
    {
        if (!commandBuffer.Exists())
            return;

        allowEnable = EffectLevel > BasicOption.LOW;
        commandBuffer.TargetResolution = EffectLevel switch
        {
            BasicOption.LOW => RefractionCommandBuffer.Resolution.None,
            BasicOption.MIDDLE => RefractionCommandBuffer.Resolution.Quarter,
            _ => RefractionCommandBuffer.Resolution.Half,
        };
        commandBuffer.UpdateCommandBuffer();
        UpdateCommandBuffer();
    }

    private void OnCameraChanged(Camera? camera)
    {
        if (!commandBuffer.Exists())
            return;

        commandBuffer.UpdateCommandBuffer();
        UpdateCommandBuffer();
    }
}
