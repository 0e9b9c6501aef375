/// <summary>The slots of amplified soul spheres.</summary>
public partial class SoulSphereAmplifyInformation;
