namespace Server;

internal sealed class FieldRules : HostRules
{
    public override void Open(MapHost host) => Engine.Log.Info($"Field {host.Map.SceneID} opens as host {host.Serial}");
}
