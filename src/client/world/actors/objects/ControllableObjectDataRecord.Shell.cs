public partial class ControllableObjectDataRecord
{
    public enum AimType
    {
        eNone = 0,
        eCross = 1,
        eWidth = 2,
    }

    public float Scale { get; set; } = 1;
}
