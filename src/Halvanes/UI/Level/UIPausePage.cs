namespace Halvanes;

/// <summary>The run stands still.</summary>
public class UIPausePage : UIPage;
