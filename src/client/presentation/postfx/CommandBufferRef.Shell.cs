/*
 * Makes the component on an object under the parent; its reference counting does nothing.
 */
using Engine;

public sealed class CommandBufferRef : Component
{
    public static CommandBufferRef Create(SceneObject parent) => new SceneObject("CommandBuffer", parent).Add<CommandBufferRef>();

    public void AddRef() { }

    public void Release() { }
}
