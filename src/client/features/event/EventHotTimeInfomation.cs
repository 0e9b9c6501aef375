/// <summary>The hot times of each map.</summary>
public partial class EventHotTimeInfomation;
