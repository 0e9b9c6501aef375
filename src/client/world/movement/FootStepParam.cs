using Engine;

/// <summary>On a boss's model: how its steps shake the camera and sound, by the player's distance.</summary>
public sealed class FootStepParam : Component
{
    [Record]
    public sealed class FootStepCameraParam
    {
        public float distance;
        public float power;
        public float duration;
        public string audioKey = "";

        public AudioKey audioKeyData { get; internal set; }
    }

    /// <summary>The first entry whose distance reaches the player is used.</summary>
    public FootStepCameraParam[] FootStepCameraParams = [];

    protected override void WhenCreated()
    {
        foreach (var step in FootStepCameraParams)
            step.audioKeyData = new(step.audioKey);
    }
}
